#include "logic/bundles/LiveOpsBundlesSystem.h"

#include "core/objects/EnumName.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/bundles/LiveOpsBundleValidation.h"
#include "logic/campaign/BeatmapPickerSystem.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/purchases/UserPurchasingV2.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/payment.config.h"

namespace lumaro::logic {

using System = LiveOpsBundlesSystem;
using DynamicBundle = liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate;
using BundlePayload = model::LiveOpsBundlePurchaseDataPayload;
using enum System::CanPurchaseBundleResultType;

static constexpr TimeSpan kAllowance = TimeSpan::FromMilliseconds(60'000);  // the clocks of phone and server differ

// ---- The offers

const std::vector<System::Bundle*>& System::ValidBundles() {
  if (validBundles) return *validBundles;
  validBundles.emplace();
  for (Bundle& bundle : bundleConfig->LiveOpsBundles) {
    auto result = LiveOpsBundleValidation::ValidateLiveOpsBundle(
        bundle, *gameConfig, campaignSongs->AllUserPlayableBeatmaps(), *bundleConfig, time->Timestamp());
    if (result.CanUse()) validBundles->push_back(&bundle);
    else if (LiveOpsBundleUtils::GetSlot(bundle, *bundleConfig, time->Timestamp()).End > time->Timestamp())
      Logger::ErrorCh(
          "LiveOpsBundles", ErrorCodes::LiveOpsBundle_ValidationFailed,
          Concat("LiveOpsBundle Validation failed for bundle id:", bundle.id, " idLabel:", bundle.idLabel, " ",
                 result.ResultString()));
  }
  return *validBundles;
}

struct Prefabs {
  assets::EngineAsset *item = nullptr, *details = nullptr, *fullScreen = nullptr;
};
static Prefabs FindPrefabs(const BaseLiveOpsBundleTemplate& bundle, const config::LiveOpsBundleSettings& settings) {
  if (As<const liveopsbundleconfig::CuratedLiveOpsBundleTemplate>(&bundle))
    return {settings.curatedBundlePrefab(), settings.curatedBundleDetailsPrefab(),
            settings.curatedBundleFullScreenDialogPrefab()};
  if (As<const liveopsbundleconfig::CardsLiveOpsBundleTemplate>(&bundle))
    return {settings.cardsBundlePrefab(), nullptr, settings.cardsBundleFullScreenDialogPrefab()};
  if (As<const DynamicBundle>(&bundle))
    return {settings.dynamicGachaBundlePrefab(), settings.dynamicGachaBundleDetailsPrefab(),
            settings.dynamicGachaBundleFullScreenDialogPrefab()};
  const auto* generic = As<const liveopsbundleconfig::GenericLiveOpsBundleTemplate>(&bundle);
  if (!generic) return {};
  auto orUsual = [](assets::EngineAsset* special, assets::EngineAsset* usual) { return special ? special : usual; };
  assets::EngineAsset *item = settings.genericBundlePrefab(), *dialog = settings.genericBundleFullScreenDialogPrefab();
  if (generic->rewards.size() == 1)
    return {orUsual(settings.genericBundlePrefabOneItem(), item), nullptr,
            orUsual(settings.genericBundleOneItemFullScreenDialogPrefab(), dialog)};
  if (generic->rewards.size() == 2)
    return {orUsual(settings.genericBundlePrefabTwoItems(), item), nullptr,
            orUsual(settings.genericBundleTwoItemsFullScreenDialogPrefab(), dialog)};
  return {item, nullptr, dialog};
}

Ref<System::Item> System::MakeItem(Bundle& bundle, config::LiveOpsDynamicGachaBundleDataSet* dataSet, int index) const {
  std::string id = Concat("liveops-bundle-", bundle.id, dataSet ? Concat("-dynamicGachaDataSet-", index) : "");
  static const config::LiveOpsBundleSettings kNone;
  const config::LiveOpsBundleSettings& settings =
      gameConfig->LiveOpsBundleSettings ? *gameConfig->LiveOpsBundleSettings : kNone;
  Prefabs prefabs = FindPrefabs(bundle, settings);
  int ordering = settings.categorySortOffset + int(bundleConfig->LiveOpsBundles.size()) - bundle.sortOrder;
  auto item = New<Item>(id, LiveOpsBundleUtils::GetSlot(bundle, *bundleConfig, time->Timestamp()).End,
                        ShopOffer::Place{settings.defaultShopCategory(), ordering, prefabs.item});
  item->Template = &bundle;
  item->DynamicGachaBundleDataSet = dataSet;
  item->IsRoostered = settings.addToShopRoosters;
  item->ShopDetailsDialogPrefab = prefabs.details;
  item->HomeScreenFullDialogPrefab = prefabs.fullScreen;
  auto payload = New<BundlePayload>(gameConfig->Root());
  payload->liveOpsBundle_id = bundle.id;
  payload->liveOpsDynamicGachaBundleDataSet = dataSet;
  item->SellFor(dataSet ? dataSet->price() : bundle.pricePoint(), payload, RewardSource::LiveOpsBundle,
                Concat(id, "-", bundle.idLabel));
  return item;
}

const System::Lists& System::Offers() {
  DateTime now = time->Timestamp();
  if (offers && (!offers->nextChange || now < *offers->nextChange)) return *offers;
  offers.emplace();
  if (!featureFlags->LiveOpsBundlesEnabled()) return *offers;
  for (Bundle* bundle : ValidBundles()) {
    auto* dynamic = As<DynamicBundle>(bundle);
    if (!dynamic) {
      offers->all.push_back(MakeItem(*bundle, nullptr, 0));
      continue;
    }
    int index = 0;
    for (config::LiveOpsDynamicGachaBundleDataSet& dataSet : dynamic->dataSets()->dataSets)
      offers->all.push_back(MakeItem(*bundle, &dataSet, index++));
  }
  std::vector<Bundle*> ofGroups = LiveOpsBundleUtils::GetCurrentBundlesFromBundleGroup(*bundleConfig, now);
  for (const Ref<Item>& item : offers->all) {
    bool isDue = !item->Template->allowInBundleGroup || Contains(ofGroups, item->Template.get());
    if (isDue && CanPurchaseBundle(*item) == CanPurchase) offers->shown.push_back(item);
    LiveOpsBundleUtils::Slot slot = LiveOpsBundleUtils::GetSlot(*item->Template, *bundleConfig, now);
    for (DateTime change : {slot.Start, slot.End, slot.End + kAllowance})
      if (change > now && (!offers->nextChange || change < *offers->nextChange)) offers->nextChange = change;
  }
  return *offers;
}

// ---- Who may buy what

bool System::IsPurchaseInProgress(const Item& item) const {
  auto purchase = const_cast<Item&>(item).PurchaseDataWrapper().IAPPurchaseData;
  return purchase && purchases->IsTrackingPurchase(purchase->id);
}

System::CanPurchaseBundleResultType System::CanPurchaseBundle(const Item& item) {
  const Bundle& bundle = *item.Template;
  if (!featureFlags->LiveOpsBundlesEnabled()) return Invalid_FeatureFlagIsOff;
  if (HasAlreadyBought(bundle)) return Invalid_AlreadyPurchased;
  if (IsPurchaseInProgress(item) || IsForcedShown(bundle)) return CanPurchase;
  LiveOpsBundleUtils::Slot slot = LiveOpsBundleUtils::GetSlot(bundle, *bundleConfig, time->Timestamp());
  if (time->Timestamp() < slot.Start - kAllowance || time->Timestamp() >= slot.End + kAllowance)
    return Invalid_TimeInvalid;
  const config::LiveOpsBundleSettings* settings = gameConfig->LiveOpsBundleSettings.get();
  if (!bundle.abGroups.empty() &&
      (!settings || settings->activeABGroup.empty() || !Contains(bundle.abGroups, settings->activeABGroup)))
    return Invalid_InvalidABGroup;
  if (AnyOf(bundle.sharedRequirements(),
            [&](auto* requirement) { return !requirements->IsRequirementsMet(requirement); }))
    return Invalid_RequirementFail;
  if (!HasNewSongs(item)) return Invalid_NotEnoughBeatmapsRemainingInBox;
  if (!HasUsefulCards(bundle)) return Invalid_NotEnoughCasesForCardsGiven;
  if (!HasNewCosmetics(bundle)) return Invalid_CannotGiveMerch;
  if (!IsDataSetApplicable(item)) return Invalid_DynamicGachaBoxDataSetNotApplicable;
  bool isAnotherPending =
      offers && AnyOf(offers->all, [&](const Ref<Item>& other) {
        return other->Template == item.Template && IsPurchaseInProgress(*other);
      });
  return isAnotherPending ? Invalid_DynamicGachaBoxDataAnotherInProgress : CanPurchase;
}

Ref<System::Item> System::FindItem(const Payload& payload) {
  const auto* mine = As<const BundlePayload>(&payload);
  const auto* wanted = mine ? mine->liveOpsDynamicGachaBundleDataSet.get() : nullptr;
  for (const Ref<Item>& item : AllValidatedBundles()) {
    if (!mine || item->Template->id != mine->liveOpsBundle_id) continue;
    const auto* offered = item->DynamicGachaBundleDataSet.get();
    if (!offered) return item;
    if (wanted && wanted->price_id == offered->price_id &&
        wanted->remainingSongsInBox == offered->remainingSongsInBox && wanted->boxesToGive == offered->boxesToGive &&
        wanted->additionalRewards.size() == offered->additionalRewards.size())
      return item;
  }
  return {};
}

std::string System::WhyNot(const Payload& payload) {
  Ref<Item> item = FindItem(payload);
  CanPurchaseBundleResultType answer =
      item && item->Sells(payload) ? CanPurchaseBundle(*item) : Invalid_NotBeingTracked;
  return answer == CanPurchase ? "" : Concat("LiveOpsBundlesSystem Response:", EnumName(answer));
}

bool System::FinalCanPurchase(const Payload& payload) {
  const auto* mine = As<const BundlePayload>(&payload);
  const auto* cards = mine ? As<const liveopsbundleconfig::CardsLiveOpsBundleTemplate>(mine->liveOpsBundle()) : nullptr;
  return !cards || HasUsefulCards(*cards);
}

config::BaseSkuMapping* System::GetSkuMapping(const Payload& payload) {
  const auto* mine = As<const BundlePayload>(&payload);
  if (mine && mine->liveOpsDynamicGachaBundleDataSet) return mine->liveOpsDynamicGachaBundleDataSet->price();
  return mine && mine->liveOpsBundle() ? mine->liveOpsBundle()->pricePoint() : nullptr;
}

std::vector<Ptr<model::IAPPurchaseData>> System::GetAllPossibleIAPPurchaseDataForSession() {
  std::vector<Ptr<model::IAPPurchaseData>> products;
  for (const Ref<Item>& item : AllValidatedBundles())
    if (auto product = item->PurchaseDataWrapper().IAPPurchaseData) products.push_back(product);
  return products;
}

void System::SendFailedToRecoverPurchaseAudit(const Payload& payload) {
  const auto* mine = As<const BundlePayload>(&payload);
  const Bundle* bundle = mine ? mine->liveOpsBundle() : nullptr;
  if (!bundle) return;
  const auto* sku = Purchasables::GetIAPSku(GetSkuMapping(payload));
  auto* dataSet = mine->liveOpsDynamicGachaBundleDataSet.get();
  events->Dispatch(PurchaseFailedToRecoverEvent{
      bundle->id, bundle->idLabel, sku ? sku->id : "", GetRewardTemplates(*bundle, dataSet), dataSet});
}

void System::OnPurchaseComplete(const Payload& payload) {
  const auto* mine = As<const BundlePayload>(&payload);
  if (mine && mine->liveOpsBundle()) SetAsBought(*mine->liveOpsBundle());
}

// ---- What the profile remembers

bool System::HasAlreadyBought(const Bundle& bundle) { return Contains(Data().purchasedItems_id, bundle.id); }
bool System::IsForcedShown(const Bundle& bundle) { return Contains(Data().forcedVisibleItems_id, bundle.id); }

void System::SetAsBought(const Bundle& bundle) {
  if (!HasAlreadyBought(bundle)) Data().purchasedItems_id.push_back(bundle.id);
  InvalidateCache();
}

void System::Cmd_SetForcedShown(const Bundle& bundle, bool forceShow) {
  std::erase(Data().forcedVisibleItems_id, bundle.id);
  if (forceShow) Data().forcedVisibleItems_id.push_back(bundle.id);
  InvalidateCache();
}

// What stands in a group may be bought once in every round.
void System::Cmd_OnSessionStarted() {
  if (!featureFlags->LiveOpsBundlesEnabled()) return;
  auto isGone = [&](std::uint32_t id) {
    return !AnyOf(ValidBundles(), [&](const Bundle* bundle) { return bundle->id == id; });
  };
  std::erase_if(Data().forcedVisibleItems_id, isGone);
  std::erase_if(Data().purchasedItems_id, [&](std::uint32_t id) {
    const Bundle* bundle = bundleConfig->GetLiveOpsBundleById(id);
    if (isGone(id) || !bundle->allowInBundleGroup) return isGone(id);
    LiveOpsBundleUtils::Slot slot = LiveOpsBundleUtils::GetSlot(*bundle, *bundleConfig, time->Timestamp());
    return slot.Start > time->Timestamp() + kAllowance || slot.End < time->Timestamp() - kAllowance;
  });
}

bool System::NeedsToUpdateSystem() {
  const auto& tracked = Data().trackedLiveOpsBundles;
  return featureFlags->TrackLiveOpsBundlesInProfile() &&
         (tracked.size() != ShopItemsList().size() || AnyOf(ShopItemsList(), [&](const Ref<Item>& item) {
            return !AnyOf(tracked, [&](auto& entry) { return entry.uniqueShopId == item->UniqueShopId(); });
          }));
}

void System::Cmd_UpdateSystem() {
  if (!featureFlags->TrackLiveOpsBundlesInProfile()) return;
  auto& tracked = Data().trackedLiveOpsBundles;
  auto track = [&](const char* what, const std::string& id, DateTime end) {
    if (!analytics->Enabled || !featureFlags->SendLiveOpsBundleStartEndAnalytics()) return;
    auto event = New<VexorAnalyticEvent>(what);
    event->Add(AnalyticsNames::iap_game_product_id, id)
        .Add(AnalyticsNames::iap_bundle_end_time, end.UnixMilliseconds());
    analytics->Track(event);
  };
  for (auto& entry : tracked)
    if (!AnyOf(ShopItemsList(), [&](const Ref<Item>& item) { return item->UniqueShopId() == entry.uniqueShopId; }))
      track(AnalyticsNames::IAPBundleEndEvent, entry.uniqueShopId, entry.endTime());
  std::vector<Ptr<model::LiveOpsBundlesProfileEntryTO>> entries;
  for (const Ref<Item>& item : ShopItemsList()) {
    std::string id = item->UniqueShopId();
    if (!AnyOf(tracked, [&](auto& entry) { return entry.uniqueShopId == id; }))
      track(AnalyticsNames::IAPBundleStartEvent, id, *item->ExpiryTime());
    auto entry = New<model::LiveOpsBundlesProfileEntryTO>(gameConfig->Root());
    entry->uniqueShopId = id;
    entry->set_startTime(LiveOpsBundleUtils::GetSlot(*item->Template, *bundleConfig, time->Timestamp()).Start);
    entry->set_endTime(*item->ExpiryTime());
    auto purchase = item->PurchaseDataWrapper().IAPPurchaseData;
    if (purchase && purchase->iapSku()) entry->usdReportingCents = purchase->iapSku()->usdReportingCents;
    entries.push_back(entry);
  }
  tracked.Clear();
  for (auto& entry : entries) tracked.Add(entry);
}

ShopAlertResult System::FindAlertToShowNow() {
  for (const Ref<Item>& item : ShopItemsList())
    if (!IsPurchaseInProgress(*item) && !alerts->HaveSeenAlert(*item, ShopAlertType::FullScreen) &&
        (item->Template->showOnHomescreenDialog ||
         LiveOpsBundleUtils::IsHighPriorityBundle(*item->Template, *bundleConfig)))
      return {ShopAlertType::FullScreen, item, item->HomeScreenFullDialogPrefab};
  return {};
}

Ref<System::Item> System::FindBuyableBundleForBeatmap(const config::BeatmapTemplate& beatmap) {
  VexorRandom random(0);
  for (const Ref<Item>& item : ShopItemsList()) {
    const auto* dynamic = As<const DynamicBundle>(item->Template.get());
    if (!dynamic || !dynamic->gachaBoxTemplate()) continue;
    auto selection = picker->Evaluate(dynamic->gachaBoxTemplate()->BeatmapPicker.get(), random);
    if (selection && Contains(selection->beatmapPool_id, beatmap.id)) return item;
  }
  return {};
}

}  // namespace lumaro::logic
