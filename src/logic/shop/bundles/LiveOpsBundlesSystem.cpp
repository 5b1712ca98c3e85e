#include "logic/shop/bundles/LiveOpsBundlesSystem.h"

#include "core/objects/EnumName.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/bundles/LiveOpsBundleValidation.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/payment.config.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro::logic {

using System = LiveOpsBundlesSystem;
using DynamicBundle = liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate;

using enum System::CanPurchaseBundleResultType;

// Allows for different clocks on phone and server.
static constexpr TimeSpan kAllowance = TimeSpan::FromMilliseconds(60'000);

LiveOpsBundleUtils::Slot System::SlotOf(const Bundle& bundle) const {
  return LiveOpsBundleUtils::GetSlot(bundle, *bundleConfig, time->Timestamp());
}

// ---- The offers

const std::vector<System::Bundle*>& System::ValidBundles() {
  if (validBundles) return *validBundles;
  validBundles.emplace();
  for (Bundle& bundle : bundleConfig->LiveOpsBundles) {
    auto result = LiveOpsBundleValidation::ValidateLiveOpsBundle(
        bundle, *gameConfig, campaignSongs->AllUserPlayableBeatmaps(), *bundleConfig, time->Timestamp());
    if (result.CanUse()) validBundles->push_back(&bundle);
    else if (SlotOf(bundle).End > time->Timestamp())
      Logger::ErrorCh(
          "LiveOpsBundles", ErrorCodes::LiveOpsBundle_ValidationFailed,
          Concat("LiveOpsBundle Validation failed for bundle id:", bundle.id,
                 " idLabel:", bundle.idLabel.empty() ? "NULL" : bundle.idLabel, " ", result.ResultString()));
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
  const Prefabs prefabs = FindPrefabs(bundle, *settings);
  const int ordering = settings->categorySortOffset + int(bundleConfig->LiveOpsBundles.size()) - bundle.sortOrder;
  auto item = container->Create<Item>(
      id, SlotOf(bundle).End, ShopOffer::Place{settings->defaultShopCategory(), ordering, prefabs.item});
  item->Template = &bundle;
  item->IsRoostered = settings->addToShopRoosters;
  item->ShopDetailsDialogPrefab = prefabs.details;
  item->HomeScreenFullDialogPrefab = prefabs.fullScreen;

  auto payload = New<model::LiveOpsBundlePurchaseDataPayload>(gameConfig->Root());
  payload->liveOpsBundle_id = bundle.id;
  payload->liveOpsDynamicGachaBundleDataSet = dataSet;
  item->SellFor(dataSet ? dataSet->price() : bundle.pricePoint(), payload, RewardSource::LiveOpsBundle,
                Concat(id, "-", bundle.idLabel));
  // The server sells a dynamic bundle only through the store. Without its data set, the offer would fail the purchase
  // check.
  if (item->PurchaseDataWrapper().IsIAP()) item->DynamicGachaBundleDataSet = dataSet;
  return item;
}

System::Items System::GenerateBundleShopItems(Bundle& bundle) const {
  const auto* dynamic = As<DynamicBundle>(&bundle);
  if (!dynamic) return {MakeItem(bundle, nullptr, 0)};
  Items items;
  if (dynamic->dataSets())
    for (config::LiveOpsDynamicGachaBundleDataSet& dataSet : dynamic->dataSets()->dataSets)
      items.push_back(MakeItem(bundle, &dataSet, int(items.size())));
  return items;
}

const System::Lists& System::Offers() {
  if (offers) return *offers;
  offers.emplace();
  if (!ShopFlags(*featureFlags).LiveOpsBundlesEnabled()) return *offers;
  for (bool isInGroup : {false, true}) {
    for (Bundle& bundle : bundleConfig->LiveOpsBundles) {
      if (bundle.allowInBundleGroup != isInGroup) continue;
      for (const Ref<Item>& item : GenerateBundleShopItems(bundle)) {
        offers->cms.push_back(item);
        if (Contains(ValidBundles(), &bundle)) offers->valid.push_back(item);
      }
    }
  }
  return *offers;
}

// ---- The shop's lists

void System::InvalidateCache() {
  shown.reset();
  cachedGachaBoxes.clear();
}

System::Items System::ShopItemsList() {
  if (!ShopFlags(*featureFlags).LiveOpsBundlesEnabled()) return {};
  const bool isOutOfDate = soonestBundleChange && time->Timestamp() >= *soonestBundleChange;
  if (!shown || isOutOfDate) GenerateCachedShopItemList();
  return *shown;
}

void System::GenerateCachedShopItemList() {
  cachedGachaBoxes.clear();
  offers.reset();  // the offers of a group end at a different time in each cycle
  const Items valid = AllValidatedBundles();
  Items buyable;
  for (const Ref<Item>& item : valid)
    if (!item->Template->allowInBundleGroup && CanPurchaseBundle(*item) == CanPurchase) buyable.push_back(item);
  for (const Bundle* current : LiveOpsBundleUtils::GetCurrentBundlesFromBundleGroup(*bundleConfig, time->Timestamp()))
    for (const Ref<Item>& item : valid)
      if (item->Template.get() == current && current->allowInBundleGroup && CanPurchaseBundle(*item) == CanPurchase)
        buyable.push_back(item);
  shown = std::move(buyable);
  CalculateSoonestBundleChange();
}

// Finds the first of these times: the end of a group's cycle, the start of an offer outside groups, the end of a shown
// offer.
void System::CalculateSoonestBundleChange() {
  const DateTime now = time->Timestamp();
  soonestBundleChange = LiveOpsBundleUtils::GetSoonestBundleGroupChange(*bundleConfig, now);
  const auto consider = [&](DateTime change) {
    if (!soonestBundleChange || change < *soonestBundleChange) soonestBundleChange = change;
  };
  for (const Ref<Item>& item : Offers().valid) {
    if (item->Template->allowInBundleGroup || Contains(*shown, item)) continue;
    if (const DateTime start = SlotOf(*item->Template).Start; start > now) consider(start);
  }
  for (const Ref<Item>& item : *shown)
    if (!item->IsPurchaseInProgress() && !IsForcedShown(*item->Template)) consider(SlotOf(*item->Template).End);
}

void System::PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) {
  for (const Ref<Item>& item : ShopItemsList()) shopItems.push_back(item);
}

std::optional<DateTime> System::GetTimeToRefreshShopItemList() {
  if (!shown) ShopItemsList();
  return soonestBundleChange;
}

// A store purchase may meet the requirement of a bundle, or make it fail.
void System::Cmd_OnIAP(config::ShopItemTemplate&) {
  const auto shownLabels = [&] {
    std::vector<std::string> labels;
    for (const Ref<Item>& item : ShopItemsList()) labels.push_back(item->Template->idLabel);
    return labels;
  };
  const std::vector<std::string> before = shownLabels();
  InvalidateCache();
  if (shownLabels() != before) events->Dispatch(ShopSystemItemsUpdatedEvent{});
}

// ---- Checking a purchase

System::CanPurchaseBundleResultType System::CanPurchaseBundle(const Item* item) {
  if (!item) return Invalid_Null;
  if (!ShopFlags(*featureFlags).LiveOpsBundlesEnabled()) return Invalid_FeatureFlagIsOff;
  if (!item->Template) return Invalid_NullTemplate;
  const Bundle& bundle = *item->Template;
  if (HasAlreadyBought(bundle)) return Invalid_AlreadyPurchased;
  if (item->IsPurchaseInProgress() || IsForcedShown(bundle)) return CanPurchase;

  const DateTime now = time->Timestamp();
  const LiveOpsBundleUtils::Slot slot = SlotOf(bundle);
  if (now < slot.Start - kAllowance || now >= slot.End + kAllowance) return Invalid_TimeInvalid;
  const bool isInABGroup = !settings->activeABGroup.empty() && Contains(bundle.abGroups, settings->activeABGroup);
  if (!bundle.abGroups.empty() && !isInABGroup) return Invalid_InvalidABGroup;
  for (config::RequirementTemplate* requirement : bundle.sharedRequirements())
    if (!requirements->IsRequirementsMet(requirement)) return Invalid_RequirementFail;

  if (!HasNewSongs(*item)) return Invalid_NotEnoughBeatmapsRemainingInBox;
  if (!HasUsefulCards(bundle)) return Invalid_NotEnoughCasesForCardsGiven;
  if (!HasNewCosmetics(bundle)) return Invalid_CannotGiveMerch;
  if (!IsDataSetApplicable(*item)) return Invalid_DynamicGachaBoxDataSetNotApplicable;
  for (const Ref<Item>& other : Offers().valid)
    if (other->Template == item->Template && !bundle.allowInBundleGroup && other->IsPurchaseInProgress())
      return Invalid_DynamicGachaBoxDataAnotherInProgress;
  return CanPurchase;
}

// ---- The profile

bool System::HasAlreadyBought(const Bundle& bundle) { return Contains(Data().purchasedItems_id, bundle.id); }
bool System::IsForcedShown(const Bundle& bundle) { return Contains(Data().forcedVisibleItems_id, bundle.id); }

void System::Cmd_SetForcedShown(const Bundle& bundle, bool forceShow) {
  if (!forceShow) std::erase(Data().forcedVisibleItems_id, bundle.id);
  else if (!IsForcedShown(bundle)) Data().forcedVisibleItems_id.push_back(bundle.id);
  InvalidateCache();
}

Ptr<commands::Cheat_VexorAudit> System::CreateSetForcedShownCheatAudit(const Bundle& bundle, bool forceShow) {
  auto audit = New<commands::Cheat_VexorAudit>(bundle.Root());
  audit->cheat = decltype(audit->cheat)::ForceShowLiveOpsBundle;
  audit->value1 = int(bundle.id);
  audit->value2 = forceShow ? 1 : 0;
  return audit;
}

void System::StoreSlotOfPurchase(const Bundle& bundle, DateTime end) {
  auto slot = New<model::LiveOpsBundleSlotTO>(Data().Root());
  slot->bundle_id = bundle.id;
  slot->set_endTime(end);
  Data().purchasedSlots.Add(slot);
}

// A bundle in a group can be bought once in each of its slots.
bool System::IsSlotOfPurchaseOver(const Bundle& bundle) {
  for (const model::LiveOpsBundleSlotTO& slot : Data().purchasedSlots)
    if (slot.bundle_id == bundle.id) return slot.endTime() < time->Timestamp() - kAllowance;
  // Older versions of the game did not store it.
  const LiveOpsBundleUtils::Slot slot = SlotOf(bundle);
  if (slot.Start > time->Timestamp() + kAllowance || slot.End < time->Timestamp() - kAllowance) return true;
  StoreSlotOfPurchase(bundle, slot.End);
  return false;
}

void System::Cmd_OnSessionStarted() {
  if (!ShopFlags(*featureFlags).LiveOpsBundlesEnabled()) return;
  std::erase_if(Data().forcedVisibleItems_id, [&](std::uint32_t id) {
    return !AnyOf(ValidBundles(), [&](const Bundle* bundle) { return bundle->id == id; });
  });
  std::erase_if(Data().purchasedItems_id, [&](std::uint32_t id) {
    const Bundle* bundle = bundleConfig->GetLiveOpsBundleById(id);
    return bundle && bundle->allowInBundleGroup && IsSlotOfPurchaseOver(*bundle);
  });
  auto& slots = Data().purchasedSlots;
  for (std::size_t i = slots.size(); i-- > 0;)
    if (!Contains(Data().purchasedItems_id, slots[i].bundle_id)) slots.RemoveAt(i);
}

// Compares with a new list, because a requirement can be met without a sign, and the server always has a new list.
bool System::NeedsToUpdateSystem() {
  if (!ShopFlags(*featureFlags).TrackLiveOpsBundlesInProfile()) return false;
  shown.reset();
  const Items items = ShopItemsList();
  const auto& tracked = Data().trackedLiveOpsBundles;
  const auto isNew = [&](const Ref<Item>& item) {
    return !AnyOf(tracked, [&](auto& entry) { return entry.uniqueShopId == item->UniqueShopId(); });
  };
  return tracked.size() != items.size() || AnyOf(items, isNew);
}

void System::Cmd_UpdateSystem() {
  if (!ShopFlags(*featureFlags).TrackLiveOpsBundlesInProfile()) return;
  const Items items = ShopItemsList();
  auto& tracked = Data().trackedLiveOpsBundles;
  auto track = [&](const char* what, const std::string& id, DateTime end) {
    if (!analytics->Enabled || !ShopFlags(*featureFlags).SendLiveOpsBundleStartEndAnalytics()) return;
    auto event = New<VexorAnalyticEvent>(what);
    event->Add(AnalyticsNames::iap_game_product_id, id)
        .Add(AnalyticsNames::iap_bundle_end_time, end.UnixMilliseconds());
    analytics->Track(event);
  };
  for (auto& entry : tracked)
    if (!AnyOf(items, [&](const Ref<Item>& item) { return item->UniqueShopId() == entry.uniqueShopId; }))
      track(AnalyticsNames::IAPBundleEndEvent, entry.uniqueShopId, entry.endTime());
  std::vector<Ptr<model::LiveOpsBundlesProfileEntryTO>> entries;
  for (const Ref<Item>& item : items) {
    std::string id = item->UniqueShopId();
    if (!AnyOf(tracked, [&](auto& entry) { return entry.uniqueShopId == id; }))
      track(AnalyticsNames::IAPBundleStartEvent, id, *item->ExpiryTime());
    auto entry = New<model::LiveOpsBundlesProfileEntryTO>(gameConfig->Root());
    entry->uniqueShopId = id;
    entry->set_startTime(SlotOf(*item->Template).Start);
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

}  // namespace lumaro::logic
