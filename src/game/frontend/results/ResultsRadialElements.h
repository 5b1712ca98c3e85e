#pragma once
#include "game/frontend/results/ResultsElements.h"
#include "game/frontend/songinfo/grades/GradeElement.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/chain/GroupSteps.h"
#include "game/ui/motion/chain/ProxyChainStep.h"
#include "game/ui/screens/EngineFactory.h"

// The elements on the score dial of the results screen. Each one reacts when the score reaches its position.
namespace lumaro {

class CurrencyElement;
class CurrencyGainedResultElement;
class FlyingCurrencies;
class ProfileElement;
class SocialPlayer;
class SongArtworkElement;

class iResultsScoreRadialProgressElement {
 public:
  virtual ~iResultsScoreRadialProgressElement() = default;
  virtual void ProgressHit() = 0;  // the score has reached this element
  virtual void Destroy() = 0;      // called before the next play
};

// Base class for elements that are created for one play.
class ResultsRadialElement : public Component, public iResultsScoreRadialProgressElement {
 public:
  void Destroy() override { engine::Destroy(Owner()); }
  using Authored = Fields<Component>;
};

// Marks a grade that the player can reach for the first time. It disappears when the score reaches it.
class ResultsScoreRadialNotchElement final : public ResultsRadialElement {
 public:
  void ProgressHit() override { Owner()->SetActive(false); }
  using Authored = Fields<ResultsRadialElement>;
};

// A grade on the dial. A new one lights up when the score reaches it. Then its drawing flies to its destination.
class ResultsScoreRadialGradeElement final : public ResultsRadialElement {
 public:
  enum class GradeAchievedType { PreviouslyAchieved, New };
  struct Display {
    Ptr<config::Grade> Grade;
    Ptr<config::SongDifficulty> Difficulty;
    GradeAchievedType Type{};
    bool IsPerfectScore = false;
    Ptr<config::SongTemplate> DeluxeSong{};  // set if the grade unlocks the song's deluxe beatmap for boxes
    Ref<RectTransform> Destination{};        // null: the grade stays where it is
  };
  void Setup(const Display& display, Callback<ResultsScoreRadialGradeElement*> targetReached);
  const Ptr<config::Grade>& Grade() const { return shown.Grade; }
  bool WillFly() const { return shown.Destination && shown.Type == GradeAchievedType::New; }
  const Ref<BaseChainStep>& HideDeluxeMedalAnimation() const { return hideDeluxeMedalAnimation; }
  void ProgressHit() override;
  void Destroy() override;

 private:
  void ShowDeluxeSong();
  void FlyToDestination();
  void Land();
  void MoveIntoDestination();

  Inject<FlyingCurrencies> flyingCurrencies{optional};
  Ref<SceneObject> visualRoot;
  Ref<GradeLight> light;  // stays on the dial
  Ref<GradeElement> gradeElement;
  Ref<FlowMotion> gradeAchievedAnim, deluxeGradeAchievedAnim, gradeAchievedWithDestAnim, reachedTargetAnim;
  Ref<BaseChainStep> hideDeluxeMedalAnimation;
  std::vector<Ref<SceneObject>> deluxeUnlockElements;  // stay on the dial when the grade flies to the medals
  Ref<SongArtworkElement> songArtwork;
  bool isMedal = false;
  Display shown;
  Callback<ResultsScoreRadialGradeElement*> targetReachedCallback;

 public:
  using Authored = Fields<
      ResultsRadialElement, &ResultsScoreRadialGradeElement::light, &ResultsScoreRadialGradeElement::gradeElement,
      &ResultsScoreRadialGradeElement::gradeAchievedAnim, &ResultsScoreRadialGradeElement::deluxeGradeAchievedAnim,
      &ResultsScoreRadialGradeElement::gradeAchievedWithDestAnim, &ResultsScoreRadialGradeElement::reachedTargetAnim,
      &ResultsScoreRadialGradeElement::hideDeluxeMedalAnimation, &ResultsScoreRadialGradeElement::deluxeUnlockElements,
      &ResultsScoreRadialGradeElement::songArtwork, &ResultsScoreRadialGradeElement::isMedal,
      &ResultsScoreRadialGradeElement::visualRoot>;
};

// One season point of a ResultsScoreRadialCurrencyGroupElement.
class ResultsScoreRadialCurrencyElement final : public Component {
 public:
  void Setup(const Ptr<config::CurrencyDefinition>& currency);
  const Ref<BaseChainStep>& OnAchievedAnim() const { return onAchievedAnim; }
  void AnimCallback_OnAchievedAnimStart();  // called by an animation step

 private:
  Inject<EventBus> eventBus;
  Ref<CurrencyElement> currencyElement;
  Ref<BaseChainStep> onAchievedAnim;
  Ptr<config::CurrencyDefinition> shownCurrency;

 public:
  using Self = ResultsScoreRadialCurrencyElement;
  using Authored =
      Fields<Component, &Self::currencyElement, &Self::onAchievedAnim, &Self::AnimCallback_OnAchievedAnimStart>;
};

// The season points for a grade, with one icon for each point. They are added when the score reaches the grade.
class ResultsScoreRadialCurrencyGroupElement final : public ResultsRadialElement {
 public:
  void Setup(const Ptr<config::CurrencyDefinition>& currency, int amount, bool hideUntilCollected);
  void ProgressHit() override;

 private:
  Inject<EngineFactory> engineFactory;
  Ref<ResultsScoreRadialCurrencyElement> currencyElementPrefab;
  Ref<FlowChain> onAchievedChain;
  Ref<MultiChainStep> onAchievedElementChain;  // contains the steps of the icons
  Ref<ProxyChainStep> fadeInWhenCollectedProxy;
  Ref<BaseChainStep> fadeInWhenCollectedStep;
  Ref<Face> amountLabel;
  Ref<CanvasGroup> visuals;
  Ref<CurrencyGainedResultElement> currencyGainedElement;
  std::vector<Ref<ResultsScoreRadialCurrencyElement>> currencyElements;
  int currencyAmount = 0;

 public:
  using Self = ResultsScoreRadialCurrencyGroupElement;
  using Authored =
      Fields<ResultsRadialElement, &Self::currencyElementPrefab, &Self::onAchievedChain, &Self::onAchievedElementChain,
             &Self::fadeInWhenCollectedProxy, &Self::fadeInWhenCollectedStep, &Self::amountLabel, &Self::visuals,
             &Self::currencyGainedElement>;
};

// Base class for markers that belong to the screen. They get a new position for each play and are never destroyed.
class ResultsMarkerElement : public Component, public iResultsScoreRadialProgressElement {
 public:
  void ProgressHit() override { reachedAni->PlayFromStart(); }
  void Destroy() override {}

 protected:
  Ref<FlowMotion> reachedAni;

 public:
  using Authored = Fields<Component, &ResultsMarkerElement::reachedAni>;
};

// The player's previous high score. Its optional toggle has the states "Left" and "Right".
class ResultsBestScoreMarkerElement final : public ResultsMarkerElement {
 public:
  void Setup(bool left, int score);

 private:
  std::vector<Ref<SwayText>> labels;
  Ref<FlowMultiToggle> state;

 public:
  using Self = ResultsBestScoreMarkerElement;
  using Authored = Fields<ResultsMarkerElement, &Self::labels, &Self::state>;
};

// Another player's score.
class ResultsPlayerMarkerElement final : public ResultsMarkerElement {
 public:
  void Setup(const Ref<SocialPlayer>& player, int score);
  float DistanceFromCenter = 280;

 private:
  Ref<ProfileElement> profileElement;

 public:
  using Self = ResultsPlayerMarkerElement;
  using Authored = Fields<ResultsMarkerElement, &Self::DistanceFromCenter, &Self::profileElement>;
};

// An opponent, who is overtaken when the score passes. Created for one play.
class ResultsScoreRadialOpponentElement final : public ResultsRadialElement {
 public:
  void ProgressHit() override {
    if (passAnimation) passAnimation->PlayForward();
  }

 private:
  Ref<FlowMotion> passAnimation;
  Ref<ProfileElement> profileElement;

 public:
  using Self = ResultsScoreRadialOpponentElement;
  using Authored = Fields<ResultsRadialElement, &Self::passAnimation, &Self::profileElement>;
};

// Marks the next grade on the dial, and shows the score that it needs.
class ResultsNextScoreRequiredElement final : public Component {
 public:
  void SetupForGrade(const config::Grade& grade, const config::SongDifficulty* difficulty);
  void SetupForScore(int score);
  void SetShown(bool shown);

 private:
  Inject<logic::GradingSystem> grading;
  Ref<SwayText> scoreLabel;  // can be anywhere in the template

 public:
  using Authored = Fields<Component, &ResultsNextScoreRequiredElement::scoreLabel>;
};

}  // namespace lumaro
