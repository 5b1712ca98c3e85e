#include "logic/shop/purchases/PurchasingSystemV2.h"

#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

static constexpr const char* kChannel = "PurchasingV2";
using Complete = PurchasingSystemV2::PurchaseCompleteData;
using enum CompleteIAPPurchaseStatus;

void PurchasingRefresher::RefreshBoxesAndCases() {
  gachaBoxes->Cmd_RefreshNextGachaBox();
  campaignGachaBoxes->Cmd_EnsureGachaBoxesAreValid();
  starMilestoneBoxes->Cmd_CheckExistingBoxesAreValid();
  cases->ClearCaches();
  adTotaliser->Cmd_OnSongsChanged();
}

void PurchasingRefresher::RefreshAfterChangingAllocation() {
  RefreshBoxesAndCases();
  shopSubSystems->Cmd_RefreshAfterSongAllocation();
  shop->Cmd_RefreshShopItemsIfRequired();
}

// ---- Finding the subsystem

IPurchasingSubsystem* PurchasingSystemV2::FindSubsystem(const ShopPurchaseDataWrapper& purchase) {
  return purchase.Payload() ? subsystems->GetSystem(*purchase.Payload(), *container) : nullptr;
}

std::string PurchasingSystemV2::WhyNot(const ShopPurchaseDataWrapper& purchase) {
  if (IPurchasingSubsystem* owner = FindSubsystem(purchase)) return owner->WhyNot(*purchase.Payload());
  if (!purchase.IsValid()) return "PurchasingSystemV2: No Subsystem found for CanPurchase - wrapper was null";
  if (!purchase.Payload()) return "PurchasingSystemV2: No Subsystem found for CanPurchase - wrapper payload was null";
  return Concat("PurchasingSystemV2: No Subsystem found for CanPurchase - wrapper payload was type: ",
                purchase.Payload()->Type().name);
}

Ptr<model::BaseRewardCollectionTO> PurchasingSystemV2::GetRewards(const ShopPurchaseDataWrapper& purchase) {
  IPurchasingSubsystem* owner = FindSubsystem(purchase);
  return owner ? owner->GetRewards(*purchase.Payload()) : Ptr<model::BaseRewardCollectionTO>();
}
config::BaseSkuMapping* PurchasingSystemV2::GetSkuMapping(const ShopPurchaseDataWrapper& purchase) {
  IPurchasingSubsystem* owner = FindSubsystem(purchase);
  return owner ? owner->GetSkuMapping(*purchase.Payload()) : nullptr;
}
bool PurchasingSystemV2::IsProduct(const ShopPurchaseDataWrapper& purchase) {
  IPurchasingSubsystem* owner = FindSubsystem(purchase);
  return owner && purchase.IsIAP() &&
         AnyOf(owner->GetAllPossibleIAPPurchaseDataForSession(),
               [&](const Ptr<model::IAPPurchaseData>& product) { return product->id == purchase.IAPPurchaseData->id; });
}

std::vector<Ptr<model::IAPPurchaseData>> PurchasingSystemV2::GetAllPossibleIAPPurchaseDataForSession() {
  std::vector<Ptr<model::IAPPurchaseData>> all;
  for (IPurchasingSubsystem* system : subsystems->GetSystems(*container))
    for (auto& purchase : system->GetAllPossibleIAPPurchaseDataForSession()) all.push_back(purchase);
  return all;
}
void PurchasingSystemV2::Cmd_EnsureAllocatedBeatmapsValid() {
  for (IPurchasingSubsystem* system : subsystems->GetSystems(*container)) system->Cmd_EnsureAllocatedBeatmapsValid();
}
void PurchasingSystemV2::IAPSystemInitialised() {
  for (IPurchasingSubsystem* system : subsystems->GetSystems(*container)) system->IAPSystemInitialised();
}

// ---- Giving the rewards

Complete PurchasingSystemV2::Cmd_MakePurchase(
    const ShopPurchaseDataWrapper& purchase, Ref<Transaction> transaction, const Describe& describe) {
  IPurchasingSubsystem* owner = FindSubsystem(purchase);
  if (!owner) {
    const char* text = "Failed handling purchase in subsystem, null subsystem";
    if (!purchase.Payload()) text = "Failed handling purchase in subsystem, null payload";
    if (!purchase.IsValid()) text = "Failed handling purchase in subsystem, null wrapper";
    Logger::ErrorCh(kChannel, ErrorCodes::Purchase_NoSubsystem, text);
    return {FailedHandlingPurchaseInSubsystem, {}, {}};
  }
  const model::BasePurchaseDataPayload& payload = *purchase.Payload();
  const model::PlayerPurchasingItemTO* tracked =
      purchase.IsIAP() ? purchases->GetTrackedPurchase(purchase.IAPPurchaseData->id) : nullptr;
  Ptr<model::BaseRewardCollectionTO> rewards =
      tracked ? tracked->PreCalculatedRewards : Ptr<model::BaseRewardCollectionTO>();
  bool tellsOfFailure = ShopFlags(*featureFlags).SendFailedToRecoverPurchaseAudit();
  // Rewards that were promised before the payment are given, whatever has changed since.
  if (!rewards && ShopFlags(*featureFlags).ExtraFinalPurchaseCheck() && !owner->FinalCanPurchase(payload)) {
    Logger::WarnCh(kChannel, ErrorCodes::Purchase_FinalCheckFailed,
                   "Failed the final can purchase check before giving the rewards");
    if (tellsOfFailure) owner->SendFailedToRecoverPurchaseAudit(payload);
    return {FailedHandlingPurchaseInSubsystem, {}, {}};
  }
  const bool canGive = purchase.IsIAP() ? owner->CanGiveLate(payload) : owner->WhyNot(payload).empty();
  if (!rewards && canGive) rewards = owner->GetRewards(payload);
  if (!rewards && tellsOfFailure && purchase.IsIAP()) owner->SendFailedToRecoverPurchaseAudit(payload);
  return GivePurchaseSystemRewards(
      {.RewardsToUse = rewards,
       .MainTransaction = std::move(transaction),
       .AddAnalyticsToMainTransaction = describe,
       .OnComplete = [&] { owner->OnPurchaseComplete(payload); }});
}

Complete PurchasingSystemV2::GivePurchaseSystemRewards(const GivePurchaseSystemRewardsSetup& setup) {
  const model::BaseRewardCollectionTO* rewards = setup.RewardsToUse.get();
  Transaction& transaction = *setup.MainTransaction;
  Complete complete{rewards ? Success : FailedCouldNotDetermineRewards, setup.MainTransaction, {}};
  if (!rewards) Logger::ErrorCh(kChannel, ErrorCodes::Purchase_NoRewards, "Couldn't determine rewards");

  auto withdrawn = legalStatus->CheckRewardsTOLegalState(rewards);
  if (rewards) {
    const List<model::BaseRewardTO>& given = withdrawn ? withdrawn->SanitisedRewards : rewards->Rewards;
    rewardSystem->AddRewardsFromTO(given, &transaction);
    for (model::BaseRewardTO& reward : given) complete.RewardsGiven.push_back(&reward);
  }
  if (setup.AddAnalyticsToMainTransaction) setup.AddAnalyticsToMainTransaction(transaction);

  if (withdrawn && !withdrawn->InvalidBeatmapIds.empty()) {
    complete.Status = SuccessWithSongReplacements;
    const auto boxes = transaction.FindStepsForType<GenericBoxTransactionStep>();
    for (std::uint32_t id : withdrawn->InvalidBeatmapIds)
      transaction.AddStep(New<SongRemovedTransactionStep>(gameConfig->Root(), id), boxes.empty() ? nullptr : boxes[0]);
  }
  if (setup.CompleteTransaction) transaction.Complete();
  if (setup.OnComplete) setup.OnComplete();
  if (withdrawn || !rewards) refresher->RefreshAfterChangingAllocation();
  return complete;
}

// ---- Completing a store purchase

void IAPClaimingProcess::Cmd_ClaimIAPItem(
    const Transaction* transaction, Ptr<payment::model::PurchasedProductTO> product) {
  if (!product) return;
  events->Dispatch(ClaimIAPEvent{AuditHelpers::GetBalanceChanges(transaction), product});
  shopState->Cmd_IAP_Claimed(product->productId);
  purchases->Cmd_UntrackPurchase(product->productId);
  auto& recent = profileTO->recentIAPs;
  if (AnyOf(recent, [&](auto& other) { return other.purchaseId == product->purchaseId; })) return;
  recent.Add(product);
  std::size_t most =
      std::size_t(std::max(0, gameConfig->IAPSettings ? gameConfig->IAPSettings->recentIAPHistorySize : 0));
  while (recent.size() > most) recent.RemoveAt(0);
}

}  // namespace lumaro::logic
