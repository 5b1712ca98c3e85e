#pragma once
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class VantorTime;
struct Season_LevelRewardClaimedEvent;
struct Season_PremiumPassClaimed;
struct Season_SeasonChangedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class FlowMotion;
class RewardElement;
class ScreenManager;
class SeasonLevelProgressBar;
class UIButton;
struct FtueTriggerEvent;
struct ShowPopupWithButtonsEvent;

enum class SeasonHomeScreenLook {
  Active,
  ReachedEndNoRewards,
  PremiumActive,
  HasClaimableRewards,
  RequirementLocked,
  HasUpcomingSeason,
  HasNothing
};

class SeasonHomeScreenElementState final : public TypedFlowMultiToggle<SeasonHomeScreenLook> {
 public:
  using State = SeasonHomeScreenLook;
  using Authored = Fields<TypedFlowMultiToggle<SeasonHomeScreenLook>>;
};

// The season on the home screen: its name, the progress bar, the next reward, and the number of rewards to claim. A
// song's season points fly into the bar. A tap opens the season dialog. If the season is over, the season changes
// first.
class SeasonHomeScreenElement final : public AbstractPlaySongScreenAddon {
 public:
  void ForceRefresh();  // shows the points that the player has seen last

  void OnInjected() override;
  void TransitionIn() override { ForceRefresh(); }

 private:
  using SeasonStarted = SeasonsFrontEnd::Season_ShowSeasonStartedSequenceEvent;

  void Refresh(int points);
  void ShowState(bool hasClaimableRewards);
  void ShowTitle();
  void ShowNextReward(std::optional<SeasonsFrontEnd::LevelRewardPointer> firstClaimable);
  bool IsRequirementLocked() const;
  bool HasUpcomingSeason() const;
  void Open();
  void OnDialogClosed();

  Task<> PlaySeasonStarted();

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ScreenManager> screenManager;
  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<SeasonStarted>> seasonStarted;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<Signal<logic::Season_LevelRewardClaimedEvent>> levelClaimed;
  Inject<Signal<logic::Season_PremiumPassClaimed>> premiumPassClaimed;
  Inject<Signal<logic::Season_SeasonChangedEvent>> seasonChanged;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::VantorTime> time;

  Ref<SeasonHomeScreenElementState> states;
  Ref<UIButton> openDialogBtn;
  Ref<Face> seasonTitleTxt;
  Ref<RewardElement> rewardElement;
  Ref<SeasonLevelProgressBar> progressBar;
  Ref<FlowMotion> seasonStartedAni;
  std::string seasonStartedAniEndedFtueTrigger;
  std::string seasonTitleLoc = "season-homescreen-title";  // if empty, only the season's name is shown

 public:
  using Self = SeasonHomeScreenElement;
  using Authored =
      Fields<AbstractPlaySongScreenAddon, &Self::states, &Self::openDialogBtn, &Self::seasonTitleTxt,
             &Self::rewardElement, &Self::progressBar, &Self::seasonStartedAni, &Self::seasonStartedAniEndedFtueTrigger,
             &Self::seasonTitleLoc>;
};

}  // namespace lumaro
