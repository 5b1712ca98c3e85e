#pragma once
#include "logic/Systems.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class SeasonPremiumPassUnlockTransactionStep;
class UserSeasons;
class UserTransactions;
}  // namespace lumaro::logic

namespace lumaro {

class GenericRewardProcess;
class MainMenuController;
class PlaySongScreenController;
class PostTransitionPopups;
class ScreenManager;
class SeasonsFrontEnd;
class TransactionStepRewarderHelper;
struct ShowPopupWithButtonsEvent;

// Season popups on the home screen: the season has ended, the player has received a pass, or a pass came too late or
// twice.
class SeasonsAtHome final : public Object {
 public:
  Task<> GoToSeasonDialog();  // works from any tab

  void OnInjected() override;

 private:
  using PassStep = logic::SeasonPremiumPassUnlockTransactionStep;

  bool ShowSeasonPremiumPassUnlockReward(Callback<> next);
  void OnSeasonChangeComplete();
  Task<> ShowSeason();
  void ShowFailedClaim(const Callback<>& next);
  Task<> PresentPass(Ref<PassStep> step, Callback<> done);

  Inject<DiContainer> container;
  Inject<EventBus> eventBus;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenuController;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PostTransitionPopups> popups;
  Inject<ScreenManager> screenManager;
  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<TransactionStepRewarderHelper> rewarder;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<logic::UserSeasons> userSeasons;
  Inject<logic::UserTransactions> transactions;
};

}  // namespace lumaro
