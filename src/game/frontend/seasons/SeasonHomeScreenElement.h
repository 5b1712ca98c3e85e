#pragma once
#include "game/frontend/playsong/AbstractPlaySongScreenAddon.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "logic/seasons/SeasonCmds.h"

namespace lumaro::logic {
class UserCurrencies;
class VantorTime;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class FlowMotion;
class RewardElement;
class SeasonLevelProgressBar;
class UIButton;
struct FtueTriggerEvent;
struct ShowPopupWithButtonsEvent;

// The season's chip at home: its name, the bar that the points of a song fly into, the next reward, and how many wait.
// A tap opens the ladder, or first ends a season that is over.
class SeasonHomeScreenElement final : public AbstractPlaySongScreenAddon {
 public:
  void ForceRefresh();  // with the points that the player has been shown

  void OnInjected() override;
  void TransitionIn() override { ForceRefresh(); }

 private:
  using SeasonStarted = SeasonsFrontEnd::Season_ShowSeasonStartedSequenceEvent;

  void Refresh(int points);
  void ShowNextReward(std::optional<SeasonsFrontEnd::LevelRewardPointer> firstClaimable);
  bool HasUpcomingSeason() const;
  void Open();
  Task<> PlaySeasonStarted();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<ScreenManager> screenManager;
  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<SeasonStarted>> seasonStarted;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<Signal<logic::Season_LevelRewardClaimedEvent>> levelClaimed;
  Inject<Signal<logic::Season_PremiumPassClaimed>> premiumPassClaimed;
  Inject<Signal<logic::Season_SeasonChangedEvent>> seasonChanged;
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::VantorTime> time;

  Ref<UIButton> openDialogBtn;
  Ref<Face> face;
  Ref<RewardElement> rewardElement;
  Ref<SeasonLevelProgressBar> progressBar;
  Ref<FlowMotion> seasonStartedAni;
  std::string seasonStartedAniEndedFtueTrigger;

 public:
  using Self = SeasonHomeScreenElement;
  using Authored = Fields<AbstractPlaySongScreenAddon, &Self::openDialogBtn, &Self::face, &Self::rewardElement,
                          &Self::progressBar, &Self::seasonStartedAni, &Self::seasonStartedAniEndedFtueTrigger>;
};

}  // namespace lumaro
