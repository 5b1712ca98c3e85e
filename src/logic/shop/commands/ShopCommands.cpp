#include "logic/shop/commands/ShopCommands.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/platform/Require.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

// An item that was paid for in the store may no longer be in the shop. Then its rewards are taken from the profile.
BuyShopItem_VexorAuditCmd::FoundItem BuyShopItem_VexorAuditCmd::Find(const config::ShopItemTemplate* row) {
  Require(row, ErrorCodes::ShopItem_Missing, "No shop item specified.");
  if (const Ref<LegacyShopItem> offered = shop->GetShopItemForTemplate(row)) return {offered};
  Require(Purchasables::IsIAP(row->PurchasableTemplate()), ErrorCodes::ShopItem_NotInShop,
          "Shop item template not in shop list.");
  const auto* pending = pendingPurchases->GetForShopItem(row);
  Require(pending, ErrorCodes::IAP_NothingPending,
          "Tried to recover the shop item to buy from the data in the profile but failed. itemTemplateToBuy:", row->id);
  auto record = New<model::ShopItemTO>(gameConfig->Root());
  record->Template_id = row->id;
  record->PreCalculatedRewards = pending->IAPPurchasingPreCalculatedRewards;
  auto item = New<LegacyShopItem>(record);
  container->Inject(*item);
  return {item, /*isRebuilt=*/true};
}

VexorResult BuyShopItem_VexorAuditCmd::Check(const LegacyShopItem& item, bool hasProduct, DateTime time) {
  const config::BasePurchasableTemplate* purchasable = item.GetPurchasable();
  bool isIAP = Purchasables::IsIAP(purchasable);
  Require(purchasable, ErrorCodes::ShopItem_NoPurchasable, "Item doesn't have purchasable data.");
  Require(shop->CanPurchaseItemTemplate(item.GetTemplate(), time, isIAP), ErrorCodes::ShopItem_CantBePurchased,
          "Item didn't pass the purchase test.");
  if (auto outdated = legalStatus->CheckRewardsLegalState(Purchasables::GetRewards(purchasable)))
    return VexorResult::CreateFail(outdated->ErrorCode, outdated->ErrorMessage());
  if (auto outdated = legalStatus->CheckRewardsTOLegalState(item.GetPrecalculatedRewards()))
    return VexorResult::CreateFail(outdated->ErrorCode, outdated->ErrorMessage());
  Require(!isIAP || hasProduct, ErrorCodes::IAP_NoProduct, "Is an IAP but doesn't have IAPPurchasesProduct.");
  Require(
      currencies->CanAfford(Purchasables::GetCost(purchasable)), ErrorCodes::CanNotAfford, "Can't afford shop item.");
  // The songs of a box that is paid for in the store were chosen at the start of the payment.
  Require(pendingPurchases->GetForShopItem(item.GetTemplate()) || !shop->NeedsMoreWishes(item),
          ErrorCodes::ShopItem_PurchaseFailed, "ShopSystem purchase item failed.");
  return VexorResult::CreateSuccess();
}

void BuyShopItem_VexorAuditCmd::Describe(
    const LegacyShopItem& item, const payment::model::PurchasedProductTO* product, Transaction& transaction) const {
  bool isIAP = Purchasables::IsIAP(item.GetPurchasable()),
       isFreeGems = transaction.Source() == RewardSource::VideoAdFreeGems;
  transaction.Analytics_RewardSourceString = isFreeGems ? "VideoAdFreeGems" : isIAP ? "IAP" : "Shop";
  transaction.Analytics_IAP_ProductId = Purchasables::GetIAPGameProductId(item.GetPurchasable());
  if (product) transaction.Analytics_IAP_PurchaseId = product->purchaseId;
  transaction.Analytics_AddBalances = true;
  transaction.Analytics_Iap_Bundle_End_Time = item.ExpiryTime();
  if (const auto* box = item.GetFirstGachaBoxReward(); box && box->GachaBox && box->GachaBox->box())
    transaction.SetCustomAnalyticSourceForType(TypeOf<SongAddedTransactionStep>(), box->GachaBox->box()->idLabel);
}

VexorResult BuyShopItem_VexorAuditCmd::BuyShopItem(
    config::ShopItemTemplate* row, Ptr<payment::model::PurchasedProductTO> product, DateTime time, RewardSource source,
    Ref<Transaction> transaction) {
  const auto [item, isRebuilt] = Find(row);
  Require(Check(*item, !!product, time));

  if (!transaction) transaction = rewardSystem->CreateTransaction(source);
  Describe(*item, product.get(), *transaction);
  const model::CurrencyAmountTO* cost = Purchasables::GetCost(item->GetPurchasable());
  Require(!cost || currencies->TryDecrease(cost->currency(), cost->amount, transaction.get()), ErrorCodes::CanNotAfford,
          "Can't afford shop item.");
  bool isIAP = Purchasables::IsIAP(item->GetPurchasable());
  if (analytics->Enabled && !isIAP)
    analytics->Track(currencies->CreatePurchaseAnalytic(
        item->GetPurchasable()->idLabel, cost ? cost->currency() : nullptr, cost ? cost->amount : 0));
  Require(shop->Cmd_PurchaseItem(*item, *transaction, time, isRebuilt), ErrorCodes::ShopItem_PurchaseFailed,
          "ShopSystem purchase item failed.");
  if (isIAP) {
    currencies->AddToBoughtIAPPremiumBalance(*transaction);
    claiming->Cmd_ClaimIAPItem(transaction.get(), product);

    userIAPs->Cmd_SetLastPurchaseTime(time);
    adProfiles->Cmd_UpdateVideoAdsProfileIfNecessary();
    subSystems->Cmd_OnIAP(*row);
  }
  transaction->Complete();
  shop->Cmd_RefreshShop(time);
  events->Dispatch(BuyShopItemCompleteEvent{
      row, item->GetTitleForAudit(), item->GetSubtitleForAudit(), AuditHelpers::GetBalanceChanges(transaction.get()),
      source});
  return VexorResult::CreateSuccess();
}

VexorResult UpdateShopSystems_VexorAuditCmd::Execute(const commands::UpdateShopSystems_VexorAudit&) {
  subSystems->Cmd_UpdateSystemsIfNecessary();
  return VexorResult::CreateSuccess();
}

VexorResult SetShopItemAlertShownDate_VexorAuditCmd::Execute(
    const commands::SetShopItemAlertShownDate_VexorAudit& audit) {
  frontend->Cmd_SetAlertShownTime(audit.shopItemId_id, audit.time());
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
