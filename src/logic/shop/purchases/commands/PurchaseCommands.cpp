#include "logic/shop/purchases/commands/PurchaseCommands.h"

#include "data/ProtoInput.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/rewards.h"
#include "model/songconfig.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

static const model::IAPPurchaseDataPayloadTrackingData* TrackingOf(const ShopPurchaseDataWrapper& purchase) {
  return purchase.Payload() ? purchase.Payload()->trackingData.get() : nullptr;
}
static RewardSource SourceOf(const ShopPurchaseDataWrapper& purchase) {
  return TrackingOf(purchase) ? TrackingOf(purchase)->rewardSource : RewardSource::Unknown;
}
static std::string ProductOf(const ShopPurchaseDataWrapper& purchase, const std::string& otherwise) {
  return TrackingOf(purchase) && !TrackingOf(purchase)->analyticsIAPProductId.empty()
             ? TrackingOf(purchase)->analyticsIAPProductId
             : otherwise;
}

static void Describe(const ShopPurchaseDataWrapper& purchase, Transaction& transaction) {
  transaction.Analytics_RewardSourceString = purchase.IsIAP() ? "IAP" : "Shop";
  const auto* tracking = TrackingOf(purchase);
  if (!tracking) return;
  transaction.Analytics_IAP_ProductId = tracking->analyticsIAPProductId;
  if (tracking->analyticsIAPBundleEndTimeMsecs != 0)
    transaction.Analytics_Iap_Bundle_End_Time = tracking->analyticsIAPBundleEndTime();
  transaction.SetCustomAnalyticSourceForType(TypeOf<SongAddedTransactionStep>(), tracking->analyticsIAPProductId);
  transaction.SetCustomAnalyticSourceForType(TypeOf<CurrencyTransactionStep>(), tracking->analyticsIAPProductId);
}

// ---- For real money

VexorResult StartIAPPurchase_VexorAuditCmd::Execute(const commands::StartIAPPurchase_VexorAudit& audit) {
  Require(audit.purchaseData, ErrorCodes::StartPurchase_NoPurchase, "No purchaseData passed to audit");
  ShopPurchaseDataWrapper purchase{audit.purchaseData, {}};
  const std::string why = purchasing->WhyNot(purchase);
  Require(why.empty(), ErrorCodes::StartPurchase_NotAllowed, why);
  Require(purchasing->IsProduct(purchase), ErrorCodes::StartPurchase_NotAllowed, "Nothing is sold as ",
          audit.purchaseData->id);
  Require(!purchases->IsTrackingPurchase(audit.purchaseData->id), ErrorCodes::StartPurchase_AlreadyInProgress,
          "A purchase of this item is already in progress");
  const std::string& sku = audit.purchaseData->iapSku_id;
  Require(!sku.empty(), ErrorCodes::StartPurchase_NoSku, "No sku given in audit");
  const config::BaseSkuMapping* pricePoint = purchasing->GetSkuMapping(purchase);
  Require(pricePoint, ErrorCodes::StartPurchase_NoPricePoint, "Tried to find sku mapping for provided sku:", sku);
  const auto* mapped = As<const config::SkuMappingIAP>(pricePoint);
  Require(mapped && mapped->defaultIAPSku_id == sku, ErrorCodes::StartPurchase_OtherSku, "Provided sku: ", sku,
          ", didn't match lookup: ", mapped ? mapped->defaultIAPSku_id : "");
  Ptr<model::BaseRewardCollectionTO> rewards = purchasing->GetRewards(purchase);
  Require(
      rewards, ErrorCodes::StartPurchase_NoRewards, "Asked the purchasing system for a list of rewards and it failed");
  Require(purchases->Cmd_TrackPurchase(DeepCopy(*audit.purchaseData), rewards),
          ErrorCodes::StartPurchase_AlreadyInProgress, "UserPurchasing was already tracking purchase");
  refresher->RefreshAfterChangingAllocation();
  return VexorResult::CreateSuccess();
}

VexorResult CompleteIAPPurchase_VexorAuditCmd::Execute(const commands::CompleteIAPPurchase_VexorAudit& audit) {
  Require(audit.purchasedProduct, ErrorCodes::Purchase_NotTracked, "audit is null.");
  ShopPurchaseDataWrapper purchase{audit.purchaseData, {}};
  // What the start of the payment has stored counts, because a changed game could send another source and product now.
  const auto* tracked = audit.purchaseData ? purchases->GetTrackedPurchase(audit.purchaseData->id) : nullptr;
  const ShopPurchaseDataWrapper begun{tracked && tracked->Purchase->data ? tracked->Purchase : audit.purchaseData, {}};
  auto complete = purchasing->Cmd_MakePurchase(
      purchase, rewardSystem->CreateTransaction(SourceOf(begun)), [&](Transaction& transaction) {
        Describe(begun, transaction);
        if (TrackingOf(begun)) {
          transaction.Analytics_IAP_PurchaseId = audit.purchasedProduct->purchaseId;
          transaction.Analytics_AddBalances = true;
        }
        currencies->AddToBoughtIAPPremiumBalance(transaction);
      });
  BalanceChanges changes = AuditHelpers::GetBalanceChanges(complete.MainTransaction.get());
  if (complete.IsSuccessful())
    events->Dispatch(BuyShopItemCompleteEventV2{
        ProductOf(begun, audit.purchasedProduct->productId),
        /*IsIAP=*/true,
        changes,
        complete.RewardsGiven,
        {},
        complete.MainTransaction,
        SourceOf(begun)});
  claiming->Cmd_ClaimIAPItem(complete.MainTransaction.get(), audit.purchasedProduct);
  userIAPs->Cmd_SetLastPurchaseTime(audit.timestamp());
  adProfiles->Cmd_UpdateVideoAdsProfileIfNecessary();
  events->Dispatch(CompleteIAPPurchaseEvent{complete.MainTransaction, complete.Status});
  return VexorResult::CreateSuccess();
}

VexorResult ClearIAPPurchase_VexorAuditCmd::Execute(const commands::ClearIAPPurchase_VexorAudit& audit) {
  if (audit.iapPurchaseData) purchases->Cmd_UntrackPurchase(audit.iapPurchaseData->id);
  else Logger::WarnCh("PurchasingV2", "Ask to untrack a null purchaseData");
  cases->ClearCaches();  // they can give the songs of the purchase again
  return VexorResult::CreateSuccess();
}

// ---- For the game's currencies

void MakeGameCurrencyPurchase_VexorAuditCmd::Check(
    const model::GameCurrencyPurchaseData& data, const ShopPurchaseDataWrapper& purchase) {
  Require(!data.id.empty(), ErrorCodes::CurrencyPurchase_NoId, "Game currency buy has a null id.");
  const std::string why = purchasing->WhyNot(purchase);
  Require(why.empty(), ErrorCodes::CurrencyPurchase_NotAllowed, why);
  const config::BaseSkuMapping* pricePoint = purchasing->GetSkuMapping(purchase);
  Require(pricePoint, ErrorCodes::CurrencyPurchase_NoPricePoint, "Sku mapping was null.");
  const auto* price = As<const config::SkuMappingGameCurrency>(pricePoint);
  Require(price, ErrorCodes::CurrencyPurchase_PaidInStore,
          "Got an IAP sku from the sub system in the game currency purchase flow.");
  Require(data.cost && data.cost->currency(), ErrorCodes::CurrencyPurchase_NoCost, "Cost currency from audit was null");
  Require(price->currency && price->currency->currency(), ErrorCodes::CurrencyPurchase_NoCost,
          "Cost currency from mapping was null");
  Require(data.cost->currency_id == price->currency->currency_id, ErrorCodes::CurrencyPurchase_OtherCurrency,
          "Cost currency from audit did not match, audit:", data.cost->currency_id,
          ", mapping:", price->currency->currency_id);
  Require(data.cost->amount == price->currency->amount, ErrorCodes::CurrencyPurchase_OtherAmount,
          "Cost amount from audit did not match, audit:", data.cost->amount, ", mapping:", price->currency->amount);
  Require(purchasing->GetRewards(purchase), ErrorCodes::CurrencyPurchase_NoRewards,
          "Couldn't get rewards from game currency purchase.");
  Require(currencies->CanAfford(data.cost.get()), ErrorCodes::Purchase_CanNotAfford,
          "Went to buy something for game currency but couldn't afford it. Shouldn't get to the audit stage. id: ",
          data.id);
}

VexorResult MakeGameCurrencyPurchase_VexorAuditCmd::Execute(
    const commands::MakeGameCurrencyPurchase_VexorAudit& audit) {
  Require(audit.purchaseData, ErrorCodes::CurrencyPurchase_NoPurchase, "audit is null.");
  const model::GameCurrencyPurchaseData& data = *audit.purchaseData;
  ShopPurchaseDataWrapper purchase{{}, audit.purchaseData};
  Check(data, purchase);

  Ref<Transaction> transaction = rewardSystem->CreateTransaction(SourceOf(purchase));
  config::CurrencyDefinition& currency = *data.cost->currency();
  Require(currencies->TryDecrease(&currency, data.cost->amount, transaction.get()), ErrorCodes::Purchase_CanNotAfford,
          "Couldn't afford it.");
  if (analytics->Enabled) {
    auto event = currencies->CreatePurchaseAnalytic(ProductOf(purchase, data.id), &currency, data.cost->amount);
    currencies->AddCommonCurrenciesToAnalyticEvent(*event);
    analytics->Track(event);
  }
  auto complete =
      purchasing->Cmd_MakePurchase(purchase, transaction, [&](Transaction& main) { Describe(purchase, main); });
  Require(
      complete.IsSuccessful(), ErrorCodes::Purchase_Failed, "PurchasingSystem.MakePurchase failed for id: ", data.id);
  events->Dispatch(BuyShopItemCompleteEventV2{
      ProductOf(purchase, data.id),
      /*IsIAP=*/false,
      AuditHelpers::GetBalanceChanges(transaction.get()),
      complete.RewardsGiven,
      {},
      transaction,
      SourceOf(purchase)});
  events->Dispatch(CompleteGameCurrencyPurchaseEvent{transaction});
  return VexorResult::CreateSuccess();
}

// ---- Products and shop items

// Leaves out songs that were removed from the campaign after the player had paid.
List<model::BaseRewardTO> ClaimIAP_VexorAuditCmd::KeepPlayable(const List<model::BaseRewardTO>& rewards) const {
  List<model::BaseRewardTO> kept;
  const BeatmapUsageData& playable = campaignSongs->AllUserPlayableBeatmaps();
  for (model::BaseRewardTO& reward : rewards) {
    if (const auto* song = As<model::BeatmapRewardTO>(&reward); song && !playable.HasBeatmap(song->Beatmap())) continue;
    Ptr<model::BaseRewardTO> copy = DeepCopy(reward);
    if (auto* box = As<model::GachaBoxRewardTO>(copy.get())) {
      if (!box->GachaBox || !box->GachaBox->beatmapSelection) continue;
      model::BeatmapSelectionTO& selection = *box->GachaBox->beatmapSelection;
      auto isGone = [&](std::uint32_t id) {
        return !playable.HasBeatmap(copy->Root().GetDb<SongConfig>()->Beatmaps.ById(id));
      };
      std::erase_if(selection.beatmaps_id, isGone);
      std::erase_if(selection.beatmapPool_id, isGone);
      if (selection.beatmaps_id.empty() || selection.beatmapPool_id.empty()) continue;
    }
    kept.Add(copy);
  }
  return kept;
}

VexorResult ClaimIAP_VexorAuditCmd::Execute(const commands::ClaimIAP_VexorAudit& audit) {
  const config::IAPTemplate* product = audit.IAPTemplate();
  Require(product, ErrorCodes::NullObject, "audit.IAPTemplate is null.");
  Require(product->rewards, ErrorCodes::NullObject, "audit.IAPTemplate.rewards is null.");
  Require(audit.PurchasesProduct, ErrorCodes::NullObject, "audit.PurchasesProduct is null.");

  Ref<Transaction> transaction = GiveRewards(*product);
  currencies->AddToBoughtIAPPremiumBalance(*transaction);
  claiming->Cmd_ClaimIAPItem(transaction.get(), audit.PurchasesProduct);
  if (!ShopFlags(*featureFlags).IAPDontAddEmptyGachaStepFixEnabled()) {
    transaction->Complete();
  } else if (transaction->HasTransactionSteps()) {
    Logger::LogCh("Shop", "There were steps inside the transaction. Marking it as Complete()");
    transaction->Complete();
  } else {
    Logger::LogCh("Shop", "There were NO steps inside the transaction. Not marking it Complete()");
  }
  adProfiles->Cmd_UpdateVideoAdsProfileIfNecessary();
  shop->Cmd_RefreshShop(audit.timestamp());
  return VexorResult::CreateSuccess();
}

// Gives the rewards that were stored at the purchase's start, or else those of the product. A removed song is left out,
// and the player can claim a compensation for it. So the transaction can stay empty, although the purchase is done.
Ref<Transaction> ClaimIAP_VexorAuditCmd::GiveRewards(const config::IAPTemplate& product) {
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::ShopItemList);
  transaction->Analytics_AddBalances = true;
  const auto compensate = [&](const std::vector<std::uint32_t>& ids) {
    for (std::uint32_t id : ids) beatmaps->CreateSongRemovedTransaction(id);
  };

  const auto* pending = pendingPurchases->GetForIAPPurchaseProduct(product.id);
  if (const auto* stored = pending ? pending->IAPPurchasingPreCalculatedRewards.get() : nullptr) {
    auto withdrawn = legalStatus->CheckRewardsTOLegalState(stored);
    if (withdrawn) compensate(withdrawn->InvalidBeatmapIds);
    const List<model::BaseRewardTO> rewards = KeepPlayable(withdrawn ? withdrawn->SanitisedRewards : stored->Rewards);
    return rewardSystem->AddRewardsFromTO(rewards, transaction);
  }
  auto withdrawn = legalStatus->CheckRewardsLegalState(product.rewards.get());
  if (withdrawn) compensate(withdrawn->InvalidBeatmapIds);
  return rewardSystem->AddRewardsFromTemplate(
      withdrawn ? withdrawn->SanitisedRewards : product.rewards->Rewards, transaction);
}

// Creates a new box with the songs that the player will get. A wish-list box draws its songs now. Returns null if there
// are none.
Ptr<model::GachaBoxTO> UpdateShopIAPState_VexorAuditCmd::SettleBox(const model::GachaBoxTO& box) {
  auto settled = New<model::GachaBoxTO>(box.Root());
  settled->set_box(box.box());
  if (BoxTests::IsFilledWhenOpened(box.box()) && BoxTests::TestIsWishlistBox(&box)) {
    gachaBoxes->EvaluateGachaBoxBeatmaps(*settled);
    return BoxTests::HasSongs(settled.get()) ? settled : Ptr<model::GachaBoxTO>();
  }
  if (box.beatmapSelection) {
    settled->beatmapSelection = New<model::BeatmapSelectionTO>(box.Root());
    settled->beatmapSelection->beatmaps_id = box.beatmapSelection->beatmaps_id;
    settled->beatmapSelection->seed = box.beatmapSelection->seed;
    settled->beatmapSelection->beatmapPool_id = box.beatmapSelection->beatmapPool_id;
  }
  return settled;
}

VexorResult UpdateShopIAPState_VexorAuditCmd::Execute(const commands::UpdateShopIAPState_VexorAudit& audit) {
  config::ShopItemTemplate* row = audit.ForShopItem();
  Require(row, ErrorCodes::NullObject, "No 'for shop item'.");
  const model::ShopItemTO* item = shopItems->GetItem(row);
  Require(item, ErrorCodes::NullObject, "No shop item found for id:", row->id);
  Require(!pendingPurchases->GetForShopItem(row), ErrorCodes::IAP_AlreadyPending,
          "Already have saved data for shop item id:", row->id);
  Require(Purchasables::IsIAP(row->PurchasableTemplate()), ErrorCodes::IAP_NotPaidInStore,
          "Trying to save IAP state when the item isn't IAP:", row->id);
  Require(item->PreCalculatedRewards && !item->PreCalculatedRewards->Rewards.empty(), ErrorCodes::NullObject,
          "No rewards.");
  auto settled = New<model::BaseRewardCollectionTO>(row->Root());
  for (const model::BaseRewardTO& reward : item->PreCalculatedRewards->Rewards) {
    Ptr<model::BaseRewardTO> copy = DeepCopy(reward);
    if (auto* box = As<model::GachaBoxRewardTO>(copy.get())) {
      if (!box->GachaBox) continue;
      box->GachaBox = SettleBox(*box->GachaBox);
      Require(box->GachaBox, ErrorCodes::Shop_NoWishlistBox, "Failed to generate valid wishlist box");
    }
    settled->Rewards.Add(copy);
  }
  Require(pendingPurchases->Cmd_UpdateState(*row, settled), ErrorCodes::IAP_StateNotStored,
          "Couldn't update internal IAP state.");
  refresher->RefreshBoxesAndCases();
  return VexorResult::CreateSuccess();
}

VexorResult ClearShopIAPState_VexorAuditCmd::Execute(const commands::ClearShopIAPState_VexorAudit& audit) {
  pendingPurchases->Cmd_ClearState(audit.ForShopItem());
  cases->ClearCaches();
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
