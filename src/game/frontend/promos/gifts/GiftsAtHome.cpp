#include "game/frontend/promos/gifts/GiftsAtHome.h"

#include "game/frontend/home/FreeMoment.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/frontend/promos/gifts/PromoRewardClaimDialog.h"
#include "game/frontend/rewardinfo/GenericSingleTransactionStepRewarder.h"
#include "game/services/gifts/DeeplinkRewardClientSystem.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/rewards/transactions/NoticeSteps.h"

namespace lumaro {

void GiftsAtHome::OnInjected() {
  AddRewardScreen<PromoRewardClaimDialog, logic::DeepLinkRewardCollectionTransactionStep,
                  logic::RewardGiftedTransactionStep>(*rewarderHelper);
  popups->Add(HomePopup::DeeplinkRewards, {this, [this](Callback<>) {
                                             deeplinkRewards->CollectAllRewards();
                                             deeplinkRewards->GenerateToastersForUnCollectedRewards();
                                             return false;
                                           }});
  deeplinkRewards->TryCollectImmediately = {
      this, [this] {
        if (!CanImmediatelyCollectReward()) return false;
        popups->ShowPostTransitionPopupsIfNotAlready();
        return true;
      }};
}

bool GiftsAtHome::CanImmediatelyCollectReward() const {
  const auto isShown = [](const UIScreen* screen) { return screen && screen->State() != ScreenState::Inactive; };
  const auto& screens = screenManager->Container();
  const bool onMainTab = mainMenuModel->ActiveTab() == MainMenuModel::Tab::Main;
  const bool isHomeActive = playSong->GetScreenState() == ScreenState::Active;
  const bool noPopup = !popups->IsShowingPostTransitionPopup();
  const bool noDialogs = !gameCanvas->ShowingDialogs();  // this includes the calibration dialog
  const bool noSettings = !isShown(screens.GetScreen<OptionsDialog>()) && !isShown(screens.GetScreen<SupportDialog>());
  const bool noSongList = !freeMoment->IsSongListOpen();
  const bool result = onMainTab && isHomeActive && noPopup && noDialogs && noSettings && noSongList;
  const auto text = [](bool value) { return value ? "True" : "False"; };
  Logger::LogCh(
      "DeeplinkRewards",
      Concat("CanImmediatelyCollectReward? isFrontEndState: True, onMainTab: ", text(onMainTab),
             ", playSongScreenActiveState: ", text(isHomeActive), ", playSongScreenNotShowingPopup: ", text(noPopup),
             ", noDialogsActive: ", text(noDialogs), ", uiScreensNotShowing: ", text(noSettings),
             ", notShowingSongCollection: ", text(noSongList), ", result:", text(result)));
  return result;
}

}  // namespace lumaro
