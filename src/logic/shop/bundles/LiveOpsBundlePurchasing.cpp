// Buying bundles, as a part of the purchasing system.
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"

#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/features/ShopFlags.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/PurchasingUtils.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/payment.config.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

using System = LiveOpsBundlesSystem;
using BundlePayload = model::LiveOpsBundlePurchaseDataPayload;

static BaseLiveOpsBundleTemplate* BundleOf(const model::BasePurchaseDataPayload& payload) {
  const auto* mine = As<const BundlePayload>(&payload);
  return mine ? mine->liveOpsBundle() : nullptr;
}

static config::LiveOpsDynamicGachaBundleDataSet* DataSetOf(const model::BasePurchaseDataPayload& payload) {
  const auto* mine = As<const BundlePayload>(&payload);
  return mine ? mine->liveOpsDynamicGachaBundleDataSet.get() : nullptr;
}

// A plain bundle must have no data set. Otherwise the data set's price would replace the bundle's own price.
static bool ComparePayloads(const model::BasePurchaseDataPayload& offered,
                            const model::BasePurchaseDataPayload& wanted) {
  if (BundleOf(offered) != BundleOf(wanted)) return false;
  const auto* a = DataSetOf(offered);
  const auto* b = DataSetOf(wanted);
  if (!a || !b) return a == b;
  return a->price_id == b->price_id && a->remainingSongsInBox == b->remainingSongsInBox &&
         a->boxesToGive == b->boxesToGive && a->additionalRewards.size() == b->additionalRewards.size();
}

Ref<System::Item> System::FindItem(const Items& offers, const Payload& payload) {
  for (const Ref<Item>& item : offers)
    if (const Payload* offered = item->PurchaseDataWrapper().Payload(); offered && ComparePayloads(*offered, payload))
      return item;
  return {};
}

System::CanPurchaseBundleResultType System::CanPurchaseBundle(const Payload& payload) {
  if (!BundleOf(payload)) return CanPurchaseBundleResultType::Invalid_NullTemplate;
  if (!ShopFlags(*featureFlags).LiveOpsBundlesEnabled()) return CanPurchaseBundleResultType::Invalid_FeatureFlagIsOff;
  const Ref<Item> item = FindItem(Offers().valid, payload);
  return item ? CanPurchaseBundle(*item) : CanPurchaseBundleResultType::Invalid_NotBeingTracked;
}

std::string System::WhyNot(const Payload& payload) {
  const CanPurchaseBundleResultType answer = CanPurchaseBundle(payload);
  return answer == CanPurchaseBundleResultType::CanPurchase
             ? ""
             : Concat("LiveOpsBundlesSystem Response:", EnumName(answer));
}

// Takes the rewards from the content, never from the payload. A bundle that was paid for can be invalid by now, for
// example because one of its songs has left the game.
Ptr<model::BaseRewardCollectionTO> System::GetRewards(const Payload& payload) {
  const Ref<Item> item = FindItem(Offers().cms, payload);
  if (!item) return {};
  return GetRewards(*item, payload.trackingData ? payload.trackingData->rewardSource : RewardSource::Unknown);
}

bool System::FinalCanPurchase(const Payload& payload) {
  Bundle* bundle = BundleOf(payload);
  if (!As<liveopsbundleconfig::CardsLiveOpsBundleTemplate>(bundle) || bundle->allowInBundleGroup) return true;
  const bool isOffered = AnyOf(Offers().valid, [&](const Ref<Item>& item) { return item->Template.get() == bundle; });
  return !isOffered || HasUsefulCards(*bundle);
}

config::BaseSkuMapping* System::GetSkuMapping(const Payload& payload) {
  if (const auto* dataSet = DataSetOf(payload)) return dataSet->price();
  return BundleOf(payload) ? BundleOf(payload)->pricePoint() : nullptr;
}

// Includes invalid bundles, because a purchase of one may still be pending in the store.
std::vector<Ptr<model::IAPPurchaseData>> System::GetAllPossibleIAPPurchaseDataForSession() {
  std::vector<Ptr<model::IAPPurchaseData>> products;
  for (const Ref<Item>& item : Offers().cms)
    if (auto product = item->PurchaseDataWrapper().IAPPurchaseData) products.push_back(product);
  return products;
}

void System::SendFailedToRecoverPurchaseAudit(const Payload& payload) {
  PurchaseFailedToRecoverEvent failure;
  failure.DynamicGachaBundleDataSet = DataSetOf(payload);
  if (const auto* sku = Purchasables::GetIAPSku(GetSkuMapping(payload))) failure.IAPSkuId = sku->id;
  if (const Bundle* bundle = BundleOf(payload)) {
    failure.LiveOpsBundleId = bundle->id;
    failure.LiveOpsBundleIdLabel = bundle->idLabel;
    failure.Rewards = GetRewardTemplates(*bundle, DataSetOf(payload));
  }
  events->Dispatch(failure);
}

void System::OnPurchaseComplete(const Payload& payload) { OnPurchaseComplete(BundleOf(payload)); }

DateTime System::FindStartOfPurchase(const Bundle& bundle) {
  for (const model::PlayerPurchasingItemTO& pending : purchases->GetItems())
    if (pending.Purchase && pending.Purchase->data && BundleOf(*pending.Purchase->data) == &bundle)
      return pending.DateCreated();
  return time->Timestamp();
}

// The store can confirm a payment so late that the bundle's next slot has begun. The player may buy it again in that
// one, from the next session on.
void System::OnPurchaseComplete(const Bundle* bundle) {
  InvalidateCache();
  if (!bundle || HasAlreadyBought(*bundle)) return;
  if (bundle->allowInBundleGroup)
    StoreSlotOfPurchase(*bundle, LiveOpsBundleUtils::GetSlot(*bundle, *bundleConfig, FindStartOfPurchase(*bundle)).End);
  Data().purchasedItems_id.push_back(bundle->id);
}

PurchasingSystemV2::PurchaseCompleteData System::RewardLiveOpsBundle(
    const Item& item, Transaction* transactionToUse, bool completeTransaction, RewardSource source) {
  const Bundle* bundle = item.Template.get();
  Ref<Transaction> transaction = transactionToUse;
  if (!transaction) transaction = rewardSystem->CreateTransaction(source);
  return purchasing->GivePurchaseSystemRewards(
      {.RewardsToUse = GetRewards(item, source),
       .MainTransaction = transaction,
       .CompleteTransaction = completeTransaction,
       .OnComplete = [&] { OnPurchaseComplete(bundle); }});
}

// ---- The rewards of a pending store purchase

const model::PlayerPurchasingItemTO* System::FindTrackedPurchase(const Item& item) const {
  return item.StorePurchase() ? purchases->GetTrackedPurchase(item.StorePurchase()->id) : nullptr;
}

bool System::TryGetBeatmapsAreOptionsFromTrackedPurchase(const Item& item) const {
  const auto* tracked = FindTrackedPurchase(item);
  return tracked && tracked->PreCalculatedRewards &&
         BaseRewardTOExtensions::GetBeatmapsAreOptions(tracked->PreCalculatedRewards->Rewards);
}

std::optional<System::Beatmaps> System::TryGetBeatmapsFromTrackedPurchase(const Item& item) const {
  const auto* tracked = FindTrackedPurchase(item);
  if (!tracked) return {};
  Beatmaps songs;
  PurchasingUtils::GetBeatmapsFromRewardCollection(tracked->PreCalculatedRewards.get(), songs);
  return songs;
}

std::optional<System::Beatmaps> System::TryGetBeatmapPoolFromTrackedPurchase(const Item& item) const {
  const auto* tracked = FindTrackedPurchase(item);
  if (!tracked) return {};
  Beatmaps songs;
  PurchasingUtils::GetBeatmapPoolFromRewardCollection(tracked->PreCalculatedRewards.get(), songs);
  return songs;
}

int System::TryGetTotalCurrencyFromTrackedPurchase(
    const Item& item, const config::CurrencyDefinition* currency, int failedValue) const {
  const auto* tracked = FindTrackedPurchase(item);
  if (!tracked || !tracked->PreCalculatedRewards) return failedValue;
  return PurchasingUtils::ExtractTotalCurrencyAmount(tracked->PreCalculatedRewards->Rewards, currency);
}

// All candidates share one generator, so the songs of a candidate depend on those before it.
Ref<System::Item> System::FindBuyableBundleForBeatmap(const config::BeatmapTemplate& beatmap) {
  auto situation = gachaBoxes->GenerateCampaignGachaBoxSetupProfileInfo(VexorRandom(0));
  for (const Ref<Item>& item : AllValidatedBundles()) {
    const auto* dynamic = As<const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate>(item->Template.get());
    if (!dynamic || dynamic->allowInBundleGroup || !dynamic->gachaBoxTemplate()) continue;
    if (CanPurchaseBundle(*item) != CanPurchaseBundleResultType::CanPurchase) continue;
    const auto selection = picker->Evaluate(dynamic->gachaBoxTemplate()->BeatmapPicker.get(), nullptr, situation);
    if (Contains(selection->beatmapPool_id, beatmap.id)) return item;
  }
  return {};
}

}  // namespace lumaro::logic
