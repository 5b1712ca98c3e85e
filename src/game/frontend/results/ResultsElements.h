#pragma once
#include "game/frontend/results/GameResultPlayerData.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/chain/ProxyChainStep.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class CacheScoreTypeNames;
}  // namespace lumaro::logic

// The parts of the results screen beside the score dial. Setup() is called for each play.
namespace lumaro {

class DeveloperSettings;
class Face;
class GradeElement;
class JudgementRow;
class PlayAudioAction;
class SongResultsScreen;
class SwayText;
struct FriendScoreShareSent;

// The player's best medal on this song. It is replaced when a better medal arrives. A template can also show both.
class GradeAchievedResultElement final : public Component {
 public:
  static constexpr std::string_view STATE_HAS_MEDALS = "hasMedals";
  void Setup(const GameResultPlayerData& result);
  void OnNewMedalFlyInReached(const Ptr<config::Grade>& grade, bool isPerfectScore);

 private:
  Inject<logic::GradingSystem> grading;
  Ref<GradeElement> mainGradeElement;                  // the latest medal
  Ref<GradeElement> oldGradeElement, newGradeElement;  // the medal before the play, and a new one; both optional
  Ref<FlowMultiToggle> state;

 public:
  using Authored =
      Fields<Component, &GradeAchievedResultElement::mainGradeElement, &GradeAchievedResultElement::oldGradeElement,
             &GradeAchievedResultElement::newGradeElement, &GradeAchievedResultElement::state>;
};

// Shows how many notes were hit how well, and the longest streak.
class ResultsScoreTypeCountersElement final : public Component {
 public:
  struct ScoreTypeAndText {
    config::ScoreType ScoreType{};
    bool UseLateName = false;
    Ref<Face> ScoreTitle;
    Ref<JudgementRow> ScoreDisplay;
    using Authored = Fields<void, &ScoreTypeAndText::ScoreType, &ScoreTypeAndText::UseLateName,
                            &ScoreTypeAndText::ScoreTitle, &ScoreTypeAndText::ScoreDisplay>;
  };
  void Setup(const GameResultPlayerData& resultPlayerData);

 private:
  Inject<logic::CacheScoreTypeNames> scoreTypeNames;
  std::vector<ScoreTypeAndText> elements;
  Ref<SwayText> BestStreakTxt;

 public:
  using Authored =
      Fields<Component, &ResultsScoreTypeCountersElement::elements, &ResultsScoreTypeCountersElement::BestStreakTxt>;
};

// Announces a new high score as one step of the screen's animation, and offers to share it.
class ResultsNewBestElement final : public Component {
 public:
  void Setup(bool newBestScore, bool isPerfect);
  void OnInjected() override;

 private:
  Inject<DeveloperSettings> developerSettings;
  Inject<Signal<FriendScoreShareSent>> friendScoreShareSent{optional};
  Ref<SceneObject> bestScoreRoot, shareObject;
  Ref<ProxyChainStep> newBestScoreProxyChainStep;
  Ref<BaseChainStep> newBestScoreChainStep;
  Ref<PlayAudioAction> sound;

 public:
  using Self = ResultsNewBestElement;
  using Authored = Fields<Component, &Self::bestScoreRoot, &Self::shareObject, &Self::newBestScoreProxyChainStep,
                          &Self::newBestScoreChainStep, &Self::sound>;
};

// Stars or season points that the play gives. They arrive grade by grade, and the number counts up.
class CurrencyGainedResultElement final : public Component {
 public:
  enum class Kind { SeasonPoints, Stars };
  void Setup(const GameResultPlayerData& result);
  void AddCurrency(int amount);

 private:
  void ShowAmount(int amount);

  Inject<logic::UserCurrencies> currencies;
  Kind kind = Kind::SeasonPoints;
  Ref<Face> amountLabel;
  Ref<SceneObject> root;
  Ref<FlowMotion> onCurrencyGainedAnim;
  float tweenDuration = 0.4f;  // seconds
  int accumulatedAmount = 0, shownAmount = 0;

 public:
  using Authored =
      Fields<Component, &CurrencyGainedResultElement::kind, &CurrencyGainedResultElement::amountLabel,
             &CurrencyGainedResultElement::root, &CurrencyGainedResultElement::onCurrencyGainedAnim,
             &CurrencyGainedResultElement::tweenDuration>;
};

struct AddCashResultAmount {
  int AmountToAdd = 0;
  bool Tween = false;  // true: the number counts up
};

// The coins that the play has put into the player's box slots. Coins that did not fit are not included.
class ResultsCashRewardElement final : public Component {
 public:
  void Setup(const GameResultPlayerData& result);
  void Debug_ShowCashReward(int coins);
  void OnInjected() override;

 private:
  void Add(const AddCashResultAmount& event);
  void ShowAmount(int coins);

  Inject<Signal<AddCashResultAmount>> addCashResultAmount;
  float tweenDuration = 0.3f;  // seconds
  int amount = 0, shownAmount = 0;
  Ref<Face> cashRewardText;
  Ref<SceneObject> activeRoot;
  Ref<ProxyChainStep> showAnimationProxy;
  Ref<BaseChainStep> showAnimationStep;

 public:
  using Authored =
      Fields<Component, &ResultsCashRewardElement::cashRewardText, &ResultsCashRewardElement::activeRoot,
             &ResultsCashRewardElement::tweenDuration, &ResultsCashRewardElement::showAnimationProxy,
             &ResultsCashRewardElement::showAnimationStep>;
};

// Base class for parts that other features add to the results screen.
class ResultsBaseAddonElement : public Component {
 public:
  virtual void Setup(SongResultsScreen& resultsScreen, const GameResultPlayerData& result) = 0;
  using Authored = Fields<Component>;
};

}  // namespace lumaro
