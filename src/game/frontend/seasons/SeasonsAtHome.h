#pragma once
#include "model/config.fwd.h"

namespace lumaro::logic {
class SeasonPremiumPassUnlockTransactionStep;
class UserSeasons;
class UserTransactions;
}  // namespace lumaro::logic

namespace lumaro {

class ContactCustomerSupport;
class GenericRewardProcess;
class MainMenuController;
class PlaySongScreenController;
class PostTransitionPopups;
class ScreenManager;
class SeasonsFrontEnd;
class TransactionStepRewarderHelper;
struct ShowPopupWithButtonsEvent;

// What the season has to tell without being asked: that it is over, that a pass has arrived, or that one came too late.
class SeasonsAtHome final : public Object {
 public:
  void OnInjected() override;

 private:
  using PassStep = logic::SeasonPremiumPassUnlockTransactionStep;

  bool ShowSeasonPremiumPassUnlockReward(Callback<> next);
  void ShowFailedClaim(const Callback<>& next);
  Task<> PresentPass(Ref<PassStep> step, Callback<> done);

  Inject<ContactCustomerSupport> support;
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
