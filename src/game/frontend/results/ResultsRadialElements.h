#pragma once
#include "game/frontend/results/ResultsElements.h"
#include "game/frontend/results/grades/GradeElement.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/chain/GroupSteps.h"
#include "game/ui/motion/chain/ProxyChainStep.h"

// What lies on the dial of the results, and what it does when the score comes by.
namespace lumaro {

class CurrencyGainedResultElement;

class iResultsScoreRadialProgressElement {
 public:
  virtual ~iResultsScoreRadialProgressElement() = default;
  virtual void ProgressHit() = 0;  // the score has come as far as this
  virtual void Destroy() = 0;      // the next play has things of its own
};

// Made for one play.
class ResultsRadialElement : public Component, public iResultsScoreRadialProgressElement {
 public:
  void Destroy() override { engine::Destroy(Owner()); }
  using Authored = Fields<Component>;
};

// Marks what the player can reach for the first time; gone when he has.
class ResultsScoreRadialNotchElement final : public ResultsRadialElement {
 public:
  void ProgressHit() override { Owner()->SetActive(false); }
  using Authored = Fields<ResultsRadialElement>;
};

// A grade on the dial. One that is new lights up, or flies to where the player's medals are.
class ResultsScoreRadialGradeElement final : public ResultsRadialElement {
 public:
  enum class GradeAchievedType { PreviouslyAchieved, New };
  struct Display {
    Ptr<config::Grade> Grade;
    Ptr<config::SongDifficulty> Difficulty;
    GradeAchievedType Type{};
    bool IsPerfectScore = false, IsDeluxe = false;  // the grade brings the song's deluxe chart into the boxes
    Ref<RectTransform> Destination{};               // none: it stays where it is
  };
  void Setup(const Display& display, Callback<ResultsScoreRadialGradeElement*> targetReached);
  const Ptr<config::Grade>& Grade() const { return shown.Grade; }
  const Ref<BaseChainStep>& HideDeluxeMedalAnimation() const { return hideDeluxeMedalAnimation; }
  void ProgressHit() override;

 private:
  Task<> FlyToDestination();
  void MoveIntoDestination();

  Ref<GradeElement> gradeElement;
  Ref<FlowMotion> gradeAchievedAnim, deluxeGradeAchievedAnim, gradeAchievedWithDestAnim, reachedTargetAnim;
  Ref<BaseChainStep> hideDeluxeMedalAnimation;
  std::vector<Ref<SceneObject>> deluxeUnlockElements;
  bool isMedal = false;
  Display shown;
  Callback<ResultsScoreRadialGradeElement*> targetReachedCallback;

 public:
  using Authored = Fields<
      ResultsRadialElement, &ResultsScoreRadialGradeElement::gradeElement,
      &ResultsScoreRadialGradeElement::gradeAchievedAnim, &ResultsScoreRadialGradeElement::deluxeGradeAchievedAnim,
      &ResultsScoreRadialGradeElement::gradeAchievedWithDestAnim, &ResultsScoreRadialGradeElement::reachedTargetAnim,
      &ResultsScoreRadialGradeElement::hideDeluxeMedalAnimation, &ResultsScoreRadialGradeElement::deluxeUnlockElements,
      &ResultsScoreRadialGradeElement::isMedal>;
};

// The season points that a grade brings. Those that are new appear, and are counted, when it is reached.
class ResultsScoreRadialCurrencyGroupElement final : public ResultsRadialElement {
 public:
  void Setup(int amount, bool hideUntilCollected);
  void ProgressHit() override;

 private:
  Ref<Face> amountLabel;
  Ref<FlowMotion> collectedAnim;
  Ref<CanvasGroup> visuals;
  Ref<CurrencyGainedResultElement> currencyGainedElement;
  int currencyAmount = 0;

 public:
  using Authored =
      Fields<ResultsRadialElement, &ResultsScoreRadialCurrencyGroupElement::amountLabel,
             &ResultsScoreRadialCurrencyGroupElement::collectedAnim, &ResultsScoreRadialCurrencyGroupElement::visuals,
             &ResultsScoreRadialCurrencyGroupElement::currencyGainedElement>;
};

// Where the player's best score so far lies. It belongs to the screen and stays with it.
class ResultsBestScoreMarkerElement final : public Component, public iResultsScoreRadialProgressElement {
 public:
  void Setup(int score);
  void ProgressHit() override {
    if (reachedAni) reachedAni->PlayFromStart();
  }
  void Destroy() override {}

 private:
  std::vector<Ref<SwayText>> labels;
  Ref<FlowMotion> reachedAni;

 public:
  using Authored =
      Fields<Component, &ResultsBestScoreMarkerElement::labels, &ResultsBestScoreMarkerElement::reachedAni>;
};

// What the next grade takes.
class ResultsNextScoreRequiredElement final : public Component {
 public:
  void SetupForScore(int score);

 private:
  Ref<SwayText> scoreLabel;

 public:
  using Authored = Fields<Component, &ResultsNextScoreRequiredElement::scoreLabel>;
};

}  // namespace lumaro
