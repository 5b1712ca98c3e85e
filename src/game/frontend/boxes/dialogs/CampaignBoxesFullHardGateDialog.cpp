#include "game/frontend/boxes/dialogs/CampaignBoxesFullHardGateDialog.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/services/clients/HardGatesClient.h"
#include "game/ui/buttons/UIButton.h"
#include "logic/gates/HardGates.h"
#include "logic/shop/ShopItem.h"

namespace lumaro {

void CampaignBoxesFullHardGateDialog::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { Close(); }});
  watchAdButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(WatchAd()); }});
  hardGatePassShopItem->TrafficSource = IAPTrafficSource::UnlimitedPlayPopup;
}

Task<> CampaignBoxesFullHardGateDialog::TransitionIn() {
  const HardGatesClient::Items passes = hardGatesClient->FindEligibleHardGatePassShopItemsOrRefreshShop();
  hardGatePassShopItem->Owner()->SetActive(!passes.empty());
  if (!passes.empty()) hardGatePassShopItem->Populate(passes[0]);
  const bool offersAd = hardGates->CanWatchAdToUnblockNow() && ads->IsReady(VideoAdInProgressType::HardGateUnblock);
  watchAdButton->Owner()->SetActive(offersAd);
  if (offersAd) ads->ReportOffer(ads->Offer(VideoAdInProgressType::HardGateUnblock));
  triggerSignal->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnCampaignBoxNoProgressShown));
  return UIDialog::TransitionIn();
}

Task<> CampaignBoxesFullHardGateDialog::WatchAd() {
  const VideoAdOutcome watched = co_await ads->ShowVideoAdFor(VideoAdInProgressType::HardGateUnblock);
  Logger::Info(watched ? "Watched ad to unblock hardgate" : "Cancelled ad watch to unblock hardgate");
}

void CampaignBoxesFullHardGateDialog::OnUpdate() {
  UIDialog::OnUpdate();
  if (State() == ScreenState::Active && !hardGates->IsUserHardGated()) Close(onSkipConfirmed);
}

void CampaignBoxesFullHardGateDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  onSkipConfirmed = {};
}

void CampaignBoxesFullHardGateDialogRhythmGame::OnInjected() {
  CampaignBoxesFullHardGateDialog::OnInjected();
  hardGatePassShopItem->ShouldShowRewardsTask = false;
}

}  // namespace lumaro
