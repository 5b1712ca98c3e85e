#include "game/frontend/shop/items/DailyRewardWithAdShopItemElement.h"

#include "game/frontend/shop/buying/FreeGemsWithAd.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/vantor.commands/ads.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

using DailyReward = DailyRewardWithAdShopItemElement;

static constexpr double kPauseAfterClaim = 0.5;  // seconds

void DailyReward::OnInjected() {
  ShopItemElement_Legacy::OnInjected();
  for (const Ref<UIButton>& button : buyForAdButtons) button->AddListener({this, [this] { StartBuying(); }});
}

bool DailyReward::IsSecondHelpingNext() const {
  return ShopItem().GetTemplate()->MaximumPurchaseCount == 2 && ShopItem().ItemTO().TimesPurchased == 1;
}

DailyReward::AdState DailyReward::CurrentAdState() const {
  if (!IsSecondHelpingNext() || !freeGems->CanBuyFreeGemsWithAd()) return AdState::None;
  return freeGems->HasCooledDown(ShopItem()) ? AdState::CanWatch : AdState::CoolingDown;
}

bool DailyReward::WithinMaxPurchases() const {
  return ShopItemElement_Legacy::WithinMaxPurchases() && (!IsSecondHelpingNext() || freeGems->CanBuyFreeGemsWithAd());
}

logic::RewardSource DailyReward::GetRewardSource() const {
  return ShopItem().ItemTO().TimesPurchased == 1
             ? logic::RewardSource::VideoAdFreeGems
             : logic::RewardSource::ShopItemList;
}

void DailyReward::Refresh() {
  ShopItemElement_Legacy::Refresh();
  shownAdState = CurrentAdState();
  const bool isCoolingDown = shownAdState == AdState::CoolingDown;
  SetState("CanWatchVideoAdToPurchase", shownAdState == AdState::CanWatch);
  SetState("WaitingForVideoCooldownToPurchase", isCoolingDown);
  SetState("ShowRooster", !isCoolingDown && WithinMaxPurchases());
  if (shownAdState != AdState::None) SetState("ShowBuyButton", false);
  if (isCoolingDown) SetState("CanBuy", false);
  if (isCoolingDown && cooldownTimeElement)
    cooldownTimeElement->InitialiseWithDebugOffset(freeGems->TimeOfCooldownComplete(ShopItem()));
}

void DailyReward::OnUpdate() {
  if (!BaseShopItem()) return;
  if (CurrentAdState() != shownAdState) Refresh();
  if (shownAdState == AdState::CanWatch && !wasOfferTold) TellOfOffer();
}

void DailyReward::TellOfOffer() {
  wasOfferTold = true;
  ads->ReportOffer(
      ads->Offer(VideoAdInProgressType::DailyFreeGems).Add("ad_reward", ShopItem().GetTemplate()->idLabel));
}

// The second tap of a double tap must not start the ad.
void DailyReward::StartBuying() {
  if (FrameClock::Current().Time() >= buttonsPausedUntil) ShopItemElement_Legacy::StartBuying();
}

Task<PurchaseResultV2> DailyReward::Buy() {
  const Ptr<config::ShopItemTemplate> row = ShopItem().GetTemplate();
  if (ShopItem().ItemTO().TimesPurchased == 0) {
    buttonsPausedUntil = FrameClock::Current().Time() + kPauseAfterClaim;
    auto audit = New<vantor::commands::SetAllowVideoAdsFreeGems_VexorAudit>(gameConfig->Root());
    audit->allowVideoAdsFreeGems = true;
    audit->shopItemTemplate_id = row->id;
    vexorClient->Execute(audit);
  } else if (IsSecondHelpingNext()) {
    if (CurrentAdState() != AdState::CanWatch || !co_await ads->ShowVideoAdForShopItem(row.get()))
      co_return PurchaseResultV2{PurchaseResultState::Fail_AdNotWatched};
    if (!shop->GetShopItemForTemplate(row.get())) {
      Logger::WarnCh(
          "VideoAds",
          "Was not able to give shopItem for video ad watch - the shop probably refreshed during the video watch.");
      co_return PurchaseResultV2{PurchaseResultState::Fail_NoLongerForSale};
    }
  }
  co_return co_await ShopItemElement_Legacy::Buy();
}

}  // namespace lumaro
