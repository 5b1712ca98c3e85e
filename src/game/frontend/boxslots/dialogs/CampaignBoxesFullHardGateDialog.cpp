#include "game/frontend/boxslots/dialogs/CampaignBoxesFullHardGateDialog.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/boxslots/dialogs/HardGatesClient.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/shop/ShopItem.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

void CampaignBoxesFullHardGateDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  watchAdButton->AddListener({this, [this] { RunToTheEnd(WatchAd()); }});
  hardGatePassShopItem->TrafficSource = IAPTrafficSource::UnlimitedPlayPopup;
}

Task<> CampaignBoxesFullHardGateDialog::TransitionIn() {
  const bool isGated = hardGates->IsUserHardGated();
  const HardGatesClient::Items passes =
      isGated ? hardGatesClient->FindEligibleHardGatePassShopItemsOrRefreshShop() : HardGatesClient::Items();
  state->SetStateActive(HardGateLook::HardGated, isGated);
  state->SetStateActive(HardGateLook::HasGatePassShopOffer, !passes.empty());
  const bool offersAd = RefreshAd();
  if (!passes.empty()) hardGatePassShopItem->Populate(passes[0]);
  if (offersAd) {
    auto offer = ads->Offer(VideoAdInProgressType::HardGateUnblock);
    if (!passes.empty()) offer.Add("ad_reward", passes[0]->GetTemplate()->idLabel);
    ads->ReportOffer(offer);
  }
  triggerSignal->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnCampaignBoxNoProgressShown));
  return UIDialog::TransitionIn();
}

bool CampaignBoxesFullHardGateDialog::RefreshAd() {
  const bool isGated = hardGates->IsUserHardGated();
  const bool offersAd =
      isGated && hardGates->CanWatchAdToUnblockNow() && ads->IsReady(VideoAdInProgressType::HardGateUnblock);
  const bool hasAds = hardGates->HardGateWatchAdToPlayEnabled();
  state->SetStateActive(HardGateLook::ShowWatchAdToUnblock, offersAd);
  state->SetStateActive(HardGateLook::ShowWatchAdButLocked, isGated && !offersAd && hasAds);
  state->SetStateActive(HardGateLook::ShowFallbackBackButton, isGated && !offersAd && !hasAds);
  return offersAd;
}

Task<> CampaignBoxesFullHardGateDialog::WatchAd() {
  isWatchingAd = true;  // set before the ad, because its reward can end the hard gate in an earlier frame
  const VideoAdOutcome watched = co_await ads->ShowVideoAdFor(VideoAdInProgressType::HardGateUnblock);
  if (!watched) isWatchingAd = false;
  Logger::Info(watched ? "Watched ad to unblock hardgate" : "Cancelled ad watch to unblock hardgate");
}

void CampaignBoxesFullHardGateDialog::OnUpdate() {
  UIDialog::OnUpdate();
  if (State() != ScreenState::Active) return;
  if (hardGates->IsUserHardGated()) {
    if (!isWatchingAd) RefreshAd();  // an ad can become available at any moment
    return;
  }
  Close(isWatchingAd || goesOnAfterPurchase ? onSkipConfirmed : Callback<>());
}

void CampaignBoxesFullHardGateDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  onSkipConfirmed = {};
  isWatchingAd = false;
}

void ShowHardGateDialogCommand::Execute(const ShowHardGateDialogEvent& event) {
  screenManager->RequestScreen<CampaignBoxesFullHardGateDialog>(
      {this, [event](CampaignBoxesFullHardGateDialog* dialog) {
         if (!dialog || !dialog->CanEnter()) return;
         dialog->Setup(event.OnSkipConfirmed);
         dialog->Enter();
       }});
}

void CampaignBoxesFullHardGateDialogRhythmGame::OnInjected() {
  CampaignBoxesFullHardGateDialog::OnInjected();
  hardGatePassShopItem->ShouldShowRewardsTask = false;
  goesOnAfterPurchase = true;
  hardGatePassShopItem->OnBuying = {
      this, [this](const Ref<ShopItemPurchase>& purchase) { RunToTheEnd(MarkPassAsSeen(purchase)); }};
}

Task<> CampaignBoxesFullHardGateDialogRhythmGame::MarkPassAsSeen(Ref<ShopItemPurchase> purchase) {
  const PurchaseResultV2 ended = co_await purchase->Ended;
  if (!ended.PurchaseComplete()) co_return;
  Ref<logic::Transaction> bought;
  for (const Ref<logic::Transaction>& transaction : transactions->UnSeenTransactions())
    if (!TransactionExtensions::GetUnseenHardGatePasses(*transaction).empty()) bought = transaction;
  rewarderHelper->SendAllTransactionStepsSeenAudit(bought.get());
}

}  // namespace lumaro
