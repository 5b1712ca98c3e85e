#include "logic/shop/ShopSystem.h"

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserRandoms.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/StoredRewardKind.h"
#include "logic/shop/ShopRoosters.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/UserDebugData.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

static constexpr int kFirstVersionWithFullWishlistBoxes = 19;
using enum config::ComparisonOperator;
using Items = ShopSystem::Items;

DateTime ShopSystem::Adjusted(DateTime when) const { return when + debugData->GetDebugCheatSkipTimespan(); }

// Returns the items whose shelf exists.
std::vector<config::ShopItemTemplate*> ShopSystem::RotatingItems() const {
  std::vector<Template*> rows;
  for (Template& row : gameConfig->ShopItems)
    if (row.InclusionType == config::ShopItemInclusionType::Generic && FindShopItemInItemList(row))
      rows.push_back(&row);
  return rows;
}

const config::ShopItemCollection* ShopSystem::FindShopItemInItemList(const Template& row) const {
  if (row.ShopCategory())
    for (const config::ShopItemCollection& collection : settings->ShopItemCollections)
      if (Contains(collection.ShopCategories_id, row.ShopCategory_id)) return &collection;
  return nullptr;
}

// ---- When an item is available

static bool IsOneOf(config::ComparisonOperator comparer, config::ComparisonOperator a, config::ComparisonOperator b) {
  return comparer == a || comparer == b;
}

std::optional<DateTime> ShopSystem::GetShowTimeInRequirements(const Template& row) const {
  if (row.ShowRequirements)
    for (const config::RequirementItem& item : row.ShowRequirements->requirements)
      if (const auto* age = As<const config::RequireTimeSinceProfileCreated>(&item);
          age && IsOneOf(age->comparer, GreaterThan, GreaterThanOrEqual))
        return playerData->ProfileCreationTime() + age->durationSinceProfileCreation();
  return {};
}

std::optional<DateTime> ShopSystem::GetHideTimeInRequirements(const Template& row) const {
  if (row.ShowRequirements)
    for (const config::RequirementItem& item : row.ShowRequirements->requirements) {
      if (const auto* age = As<const config::RequireTimeSinceProfileCreated>(&item);
          age && IsOneOf(age->comparer, LessThan, LessThanOrEqual))
        return playerData->ProfileCreationTime() + age->durationSinceProfileCreation();
      if (const auto* stay = As<const config::RequireTimeInCurrentVenue>(&item);
          stay && IsOneOf(stay->comparer, LessThan, LessThanOrEqual))
        return starMilestones->CurrentVenueReachedTime() + stay->duration();
    }
  return {};
}

bool ShopSystem::CanBeShown(const Template* row, DateTime timeNow, bool isIapAndPurchasingNow) const {
  if (!row || row->HideInShop) return false;
  if (ShopFlags(*featureFlags).ShopItemsAbGroupsEnabled() &&
      !GameConfigMetaLogicExtensions::MatchesAbGroup(*settings, *row))
    return false;
  if (!isIapAndPurchasingNow && !requirements->IsRequirementsMet(row->ShowRequirements.get())) return false;
  DateTime now = Adjusted(timeNow);
  return now >= row->ShowBeginTime() && (now < row->ShowEndTime() || row->repeatsDaily || isIapAndPurchasingNow);
}

DateTime ShopSystem::GetNextDailyStart(const Template& row) const {
  double days = (Adjusted(time->ExecutionTimestamp()) - row.ShowBeginTime()).TotalDays();
  return row.ShowBeginTime() + TimeSpan::FromDays(std::floor(days) + 1);
}

DateTime ShopSystem::GetShowEndTime(const Template& row) const {
  if (std::optional<DateTime> hidden = GetHideTimeInRequirements(row)) return std::min(*hidden, row.ShowEndTime());
  return row.repeatsDaily ? GetNextDailyStart(row) : row.ShowEndTime();
}

bool ShopSystem::CanPurchaseItemTemplate(const Template* row, DateTime timeNow, bool isIapAndPurchasingNow) {
  return CanBeShown(row, timeNow, isIapAndPurchasingNow) &&
         (!shopItems->GetItem(row) || shopItems->CanPurchaseItem(row));
}

void ShopSystem::CalculateNextChange(DateTime timeNow, const std::vector<Template*>& rotating) {
  DateTime now = Adjusted(timeNow);
  nextChange.reset();
  auto consider = [&](std::optional<DateTime> change) {
    if (change && *change >= now && (!nextChange || *change < *nextChange)) nextChange = change;
  };
  for (const Template* row : rotating) {
    if (row->HideInShop) continue;
    bool isThere = shopItems->GetItem(row) != nullptr;
    consider(isThere ? row->ShowEndTime() : row->ShowBeginTime());
    consider(isThere ? GetHideTimeInRequirements(*row) : GetShowTimeInRequirements(*row));
    if (isThere && row->repeatsDaily) consider(GetNextDailyStart(*row));  // it can be bought again
  }
}

// ---- Adding and removing items

static Items WithoutRowsOf(Items items, const Items& others) {
  std::erase_if(items, [&](auto& item) {
    return AnyOf(others, [&](auto& other) { return other->GetTemplate() == item->GetTemplate(); });
  });
  return items;
}

static ShopSystemItemsUpdatedEvent ChangesBetween(const Items& before, const Items& after) {
  return {WithoutRowsOf(after, before), WithoutRowsOf(before, after)};
}

void ShopSystem::Cmd_RefreshShopNow() { Cmd_RefreshShop(time->ExecutionTimestamp()); }

// Badges are stored. So they must not depend on the current list, which is older on the phone than on the server.
void ShopSystem::Cmd_RefreshShop(DateTime timeNow) {
  Refresh(timeNow, ConvertToShopItems(Records(), time->ExecutionTimestamp()));
}

void ShopSystem::Refresh(DateTime timeNow, const Items& listedBefore) {
  if (disableShopRefreshForInitialisation) return;
  GetCurrentShopItems();  // the next steps compare with the list from before these changes
  std::vector<Template*> rotating = RotatingItems();
  RemoveOldItems(timeNow, rotating);
  for (Template* row : rotating) {
    if (Item* item = shopItems->GetItem(row)) Cmd_RefreshItemIfRequired(*item);
    else if (CanBeShown(row, timeNow)) AddItem(*row);
  }
  roosters->Cmd_UpdateRoosters(ChangesBetween(listedBefore, ConvertToShopItems(Records(), timeNow)));
  Cmd_RegenerateShopItemList(timeNow);
  CalculateNextChange(timeNow, rotating);
}

// An item that returns every day can be bought again the next day.
void ShopSystem::RemoveOldItems(DateTime timeNow, const std::vector<Template*>& rotating) {
  List<Item>& items = shopItems->GetItems();
  for (std::size_t i = items.size(); i-- > 0;) {
    Item& item = items[i];
    Template* row = item.Template();
    if (Contains(rotating, row) && CanBeShown(row, timeNow)) {
      auto day = [&](DateTime when) { return std::floor((when - row->ShowBeginTime()).TotalDays()); };
      if (row->repeatsDaily && item.TimesPurchased >= 1 && day(Adjusted(timeNow)) > day(item.LastPurchaseTime()))
        item.TimesPurchased = 0;
      continue;
    }
    if (row && (!row->HideInShopListWhenAtMaxPurchases || LegacyShopItem::IsWithinMaxPurchases(item)))
      TryPopulateAnalytics(item, AnalyticsNames::IAPBundleEndEvent);
    if (row) roosters->Cmd_ShopItemRemoved(*row);
    items.RemoveAt(i);
  }
}

// Compares the stored rewards with those of the row: their number, kinds, amounts and boxes. A box that could not be
// filled differs from all others, because the game may have new songs for it.
static bool GivesRewardsOf(const model::ShopItemTO& item) {
  const auto* now = Purchasables::GetRewards(item.Template()->PurchasableTemplate());
  const auto* stored = item.PreCalculatedRewards.get();
  if (!stored || stored->Rewards.size() != (now ? now->Rewards.size() : 0)) return false;
  for (std::size_t i = 0; i < stored->Rewards.size(); ++i) {
    const Ptr<config::BaseRewardTemplate> then =
        StoredRewardKind::Of(stored->Rewards[i]).toTemplate(stored->Rewards[i]);
    if (!then || ToBytes(*then) != ToBytes(now->Rewards[i])) return false;
  }
  return true;
}

// An author may have changed what an item gives.
void ShopSystem::Cmd_TakeChangedRewards() {
  for (Item& item : shopItems->GetItems()) {
    if (!item.Template() || GivesRewardsOf(item)) continue;
    item.PreCalculatedRewards = PreCalculateRewards(*item.Template());
    item.ContentAlreadyOwned = false;  // Cmd_RefreshItemIfRequired looks again
  }
}

// The shop can sell it without songs. Any other box without songs would take the player's money and give nothing.
static bool IsFilledByPurchase(const config::GachaBoxTemplate* box, const ShopSystem::Template& row) {
  return BoxTests::IsFilledWhenOpened(box) && box->BeatmapPicker &&
         (BoxTests::TestIsWishlistBox(box) || !Purchasables::IsIAP(row.PurchasableTemplate()));
}

void ShopSystem::AddItem(Template& row) {
  randoms->GetNextRandomShopSeed();  // one for every new item, because the server counts them
  auto item = New<Item>(gameConfig->Root());
  item->set_Template(&row);
  item->PreCalculatedRewards = PreCalculateRewards(row);
  shopItems->GetItems().Add(item);
  roosters->Cmd_NewShopItemAdded(row);
  for (const model::BaseRewardTO& reward : item->PreCalculatedRewards->Rewards) {
    if (const auto* featured = As<const model::FeaturedSongRewardTO>(&reward); featured && featured->BeatmapSelection)
      for (std::uint32_t song : featured->BeatmapSelection->beatmaps_id) shopItems->AddPreviouslyFeaturedSong(song);
    const auto* filled = As<const model::GachaBoxRewardTO>(&reward);
    const config::GachaBoxTemplate* box = filled && filled->GachaBox ? filled->GachaBox->box() : nullptr;
    if (BoxTests::TestIsCardBox(box) || (BoxTests::IsFilledWhenOpened(box) && !IsFilledByPurchase(box, row)))
      Logger::ErrorCh("Shop", ErrorCodes::Shop_BoxWithoutSongs, "The shop cannot fill the box of", row.idLabel);
  }
  TryPopulateAnalytics(*item, AnalyticsNames::IAPBundleStartEvent);
}

// The content of a box is fixed when the item appears, so that the player can see it.
Ptr<model::BaseRewardCollectionTO> ShopSystem::PreCalculateRewards(const Template& row) const {
  auto rewards = New<model::BaseRewardCollectionTO>(gameConfig->Root());
  const config::BaseRewardCollectionTemplate* templates = Purchasables::GetRewards(row.PurchasableTemplate());
  const bool isKnownKind =
      Purchasables::IsIAP(row.PurchasableTemplate()) ||
      As<config::InGameCurrencyPurchasableTemplate>(row.PurchasableTemplate());
  if (row.PurchasableTemplate() && !isKnownKind)
    Logger::Error(ErrorCodes::Shop_UnknownPurchasable, "Not handling type of BasePurchasableTemplate.");
  if (!isKnownKind) Logger::Error(ErrorCodes::Shop_NoPurchasable, "No purchasable data from shop item: ", row.idLabel);
  else if (!templates || templates->Rewards.empty())
    Logger::Error(ErrorCodes::Shop_NoRewards, "No rewards in shop item:", row.idLabel);
  else
    for (config::BaseRewardTemplate& reward : templates->Rewards)
      if (Ptr<model::BaseRewardTO> record = rewardSystem->CalculateRewardTOFromTemplate(&reward))
        rewards->Rewards.Add(record);
  return rewards;
}

// ---- Songs in items that were won elsewhere

static bool IsFilledWhenCreated(const model::GachaBoxTO& box) {
  return box.box() && !BoxTests::IsFilledWhenOpened(box.box());
}

void ShopSystem::RefreshBox(Item& item, const model::GachaBoxRewardTO& reward, bool drawIfEmpty) {
  model::GachaBoxTO& box = *reward.GachaBox;
  if (!box.beatmapSelection || !box.box()->BeatmapPicker) return;
  picker->ReEvaluate(*box.beatmapSelection, *box.box()->BeatmapPicker, {.reEvaluateIfEmptyBeatmapList = drawIfEmpty});
  item.ContentAlreadyOwned =
      !AnyOf(box.beatmapSelection->beatmaps(), [&](auto* beatmap) { return !beatmaps->IsOwned(beatmap); });
  if (ShopFlags(*featureFlags).ShowBundlesIfOwnOverPercentLeft() && !CheckGachaboxForValidAmountOwned(reward))
    item.ContentAlreadyOwned = true;
}

// Songs can leave the game. If none is left, new ones are drawn, but ContentAlreadyOwned still depends on the old ones.
void ShopSystem::RefreshFeaturedSong(Item& item, model::FeaturedSongRewardTO& reward) {
  std::vector<BeatmapTemplate*> songs;
  if (reward.BeatmapSelection) songs = reward.BeatmapSelection->beatmaps();
  const std::size_t offered = reward.BeatmapSelection ? reward.BeatmapSelection->beatmaps_id.size() : 0;
  const auto ownsAll = [&] { return !AnyOf(songs, [&](auto* song) { return !beatmaps->IsOwned(song); }); };
  const bool ownedAll = songs.size() == offered && ownsAll();
  std::erase_if(songs, [&](auto* song) { return !campaignSongs->IsUserPlayable(song); });
  item.ContentAlreadyOwned = songs.empty() ? ownedAll : ownsAll();
  if (songs.empty()) reward.BeatmapSelection = picker->Evaluate(reward.BeatmapPicker.get());
  else if (songs.size() < offered) reward.BeatmapSelection->set_beatmaps(songs);
}

void ShopSystem::Cmd_RefreshItemIfRequired(Item& item) {
  if (!item.PreCalculatedRewards) return;
  for (model::BaseRewardTO& reward : item.PreCalculatedRewards->Rewards) {
    if (auto* featured = As<model::FeaturedSongRewardTO>(&reward)) RefreshFeaturedSong(item, *featured);
    const auto* box = As<model::GachaBoxRewardTO>(&reward);
    if (!box) continue;
    if (!box->GachaBox) item.ContentAlreadyOwned = true;
    else if (IsFilledWhenCreated(*box->GachaBox)) RefreshBox(item, *box, /*drawIfEmpty=*/false);
  }
}

// Updates the list of offered items first, because on the server the list is never older than the command.
void ShopSystem::Cmd_RefreshShopItemsIfRequired() {
  const DateTime now = time->ExecutionTimestamp();
  const Items listed = ConvertToShopItems(Records(), now);
  for (const Ref<LegacyShopItem>& item : listed) {
    Cmd_RefreshItemIfRequired(item->ItemTO());
    if (item->ItemTO().ContentAlreadyOwned) return Refresh(now, listed);
  }
  // The new song can also have ended the requirement of an offer. Then only the lists change: the profile must not
  // depend on them.
  if (!currentShopItems || WithoutRowsOf(*currentShopItems, listed).empty()) return;
  const Items before = std::move(*currentShopItems);
  MakeLists(now);
  events->Dispatch(ChangesBetween(before, *currentShopItems));
}

void ShopSystem::Cmd_OnPendingIAPStateChanged() {
  for (Item& item : shopItems->GetItems()) {
    if (!item.Template() || !item.PreCalculatedRewards) continue;
    for (const model::BaseRewardTO& reward : item.PreCalculatedRewards->Rewards)
      if (const auto* box = As<const model::GachaBoxRewardTO>(&reward);
          item.ContentAlreadyOwned && box && box->GachaBox && IsFilledWhenCreated(*box->GachaBox))
        RefreshBox(item, *box, /*drawIfEmpty=*/true);
  }
}

bool ShopSystem::CheckGachaboxForValidAmountOwned(const model::GachaBoxRewardTO& reward) const {
  float percent = settings->ShowBundlesIfOwnOverPercentLeftAmount;
  const config::GachaBoxTemplate* box = reward.GachaBox ? reward.GachaBox->box() : nullptr;
  if (!(percent > 0 && percent <= 100) || !box || !box->BeatmapPicker || !reward.GachaBox->beatmapSelection)
    return false;
  int pulls = box->BeatmapPicker->PullCount;
  if (pulls == 0) {
    Logger::ErrorCh("Shop", ErrorCodes::Shop_BoxWithoutPulls,
                    "Trying to check if a gacha box is valid but the pull count is 0. Aborting.");
    return false;
  }
  bool isOpenWishlist = BoxTests::TestIsWishlistBox(box) && BoxTests::IsFilledWhenOpened(box);
  int left = isOpenWishlist ? gachaBoxes->GetNumCampaignSongsLeftMinusAllocated()
                            : int(reward.GachaBox->beatmapSelection->beatmaps_id.size());
  return float(left) / float(pulls) >= percent / 100;
}

// ---- The lists that the player sees

bool ShopSystem::TestRewardsValid(const Item& item) const {
  if (!item.PreCalculatedRewards || !item.Template()) return false;
  bool hasBox = false;
  for (const model::BaseRewardTO& reward : item.PreCalculatedRewards->Rewards) {
    if (const auto* featured = As<const model::FeaturedSongRewardTO>(&reward);
        featured && (!featured->BeatmapSelection || featured->BeatmapSelection->beatmaps_id.empty()))
      return false;
    const auto* box = As<const model::GachaBoxRewardTO>(&reward);
    if (!box) continue;
    if (!box->GachaBox) return false;
    const bool isFirst = !std::exchange(hasBox, true);
    const bool isFilledLater = IsFilledByPurchase(box->GachaBox->box(), *item.Template());
    const bool isWishlist = isFilledLater && BoxTests::TestIsWishlistBox(box->GachaBox.get());
    if (!isFilledLater && !BoxTests::HasSongs(box->GachaBox.get())) return false;
    // OpenBoughtBox fills only the first box.
    if (isFilledLater && !isWishlist && !(isFirst && gachaBoxes->HasSongToGiveFrom(*box->GachaBox))) return false;
    if (isWishlist && playerData->GameLogicVersion() >= kFirstVersionWithFullWishlistBoxes &&
        gachaBoxes->GetNumCampaignSongsLeftMinusAllocated() < 1)
      return false;
    if (ShopFlags(*featureFlags).ShowBundlesIfOwnOverPercentLeft() && box->GachaBox->box() &&
        !CheckGachaboxForValidAmountOwned(*box))
      return false;
  }
  return true;
}

Items ShopSystem::ConvertToShopItems(const std::vector<Item*>& records, DateTime timeNow) const {
  Items items;
  for (Item* record : records) {
    if (!TestRewardsValid(*record) || !CanBeShown(record->Template(), timeNow)) continue;
    items.push_back(New<LegacyShopItem>(record));
    container->Inject(*items.back());
  }
  return items;
}

std::vector<ShopItemList> ShopSystem::ConvertToShopItemCollection(DateTime timeNow) const {
  std::vector<ShopItemList> shelves;
  for (config::ShopItemCollection& collection : settings->ShopItemCollections) {
    std::vector<Item*> records;
    for (std::uint32_t category : collection.ShopCategories_id)
      for (Item& item : shopItems->GetItems())
        if (item.Template() && item.Template()->ShopCategory_id == category) records.push_back(&item);
    Items items = ConvertToShopItems(records, timeNow);
    std::erase_if(items, [](auto& item) {
      return item->GetTemplate()->HideInShopListWhenAtMaxPurchases && !item->WithinMaxPurchases();
    });
    shelves.push_back({&collection, std::move(items)});
  }
  return shelves;
}

static int CountItems(const std::vector<ShopItemList>& shelves) {
  std::size_t count = 0;
  for (const ShopItemList& shelf : shelves) count += shelf.LegacyItems.size();
  return int(count);
}

std::vector<ShopSystem::Item*> ShopSystem::Records() const {
  std::vector<Item*> records;
  for (Item& item : shopItems->GetItems()) records.push_back(&item);
  return records;
}

// Must not change the profile, because screens may request the lists at any time.
void ShopSystem::MakeLists(DateTime timeNow) {
  currentShopItems = ConvertToShopItems(Records(), timeNow);
  currentShopItemList = ConvertToShopItemCollection(timeNow);
}

void ShopSystem::Cmd_RegenerateShopItemList(DateTime timeNow) {
  Items before = currentShopItems ? std::move(*currentShopItems) : Items();
  int countBefore = CountItems(currentShopItemList);
  MakeLists(timeNow);
  const ShopSystemItemsUpdatedEvent changes = ChangesBetween(before, *currentShopItems);
  std::vector<std::uint32_t> ids;
  for (auto& item : *currentShopItems) ids.push_back(item->ItemTO().Template_id);
  frontend->Cmd_ClearInvalidShopItemAlerts(ids);
  bool isOnlyCount = changes.ItemsAdded.empty() && changes.ItemsRemoved.empty();
  if (!isOnlyCount || (countBefore != 0 && countBefore != CountItems(currentShopItemList))) events->Dispatch(changes);
}

const Items& ShopSystem::GetCurrentShopItems() {
  if (!currentShopItems) MakeLists(time->ExecutionTimestamp());
  return *currentShopItems;
}
const std::vector<ShopItemList>& ShopSystem::GetCurrentShopItemAsCollection() {
  GetCurrentShopItems();
  return currentShopItemList;
}

LegacyShopItem* ShopSystem::GetShopItemForTemplate(const Template* row) {
  if (row)
    for (auto& item : GetCurrentShopItems())
      if (item->ItemTO().Template_id == row->id) return item.get();
  return nullptr;
}

Items ShopSystem::GetShopItemsWithAlertsToShow() {
  Items alerts = GetCurrentShopItems();
  DateTime now = time->ExecutionTimestamp();
  std::erase_if(alerts, [&](auto& item) {
    const Template& row = *item->GetTemplate();
    DateTime begin = item->GetShowBeginTime(), end = item->GetShowEndTimeWithCheatTimeSkip(),
             soon = end - settings->TimeBeforeItemEndToShowOnHomescreen();
    DateTime shown = frontend->GetLastAlertShownTime(row.id);
    bool isNews = (shown < soon && now >= soon) || (shown < begin && now >= begin);
    return !isNews || !(row.showOnHomescreenDialog || row.showOnHomescreenBubble) || !item->WithinMaxPurchases() ||
           now >= end;
  });
  return alerts;
}

// ---- Buying

bool ShopSystem::NeedsMoreWishes(const LegacyShopItem& item) const {
  const model::GachaBoxRewardTO* reward = item.GetFirstGachaBoxReward();
  return reward && reward->GachaBox && BoxTests::IsFilledWhenOpened(reward->GachaBox->box()) &&
         BoxTests::TestIsWishlistBox(reward->GachaBox.get()) && !likedBeatmaps->HasEnoughLikedSongsToOpen();
}

bool ShopSystem::Cmd_PurchaseItem(const LegacyShopItem& item, Transaction& transaction, DateTime timeOfPurchase,
                                  bool isIAPExpiredOrRemoved) {
  const Template& row = *item.GetTemplate();
  if (!isIAPExpiredOrRemoved && !shopItems->CanPurchaseItem(&row)) return false;
  if (!shopItems->Cmd_PurchasedItem(row, timeOfPurchase, isIAPExpiredOrRemoved)) {
    Logger::Error(ErrorCodes::Shop_PurchaseFailed, "Purchase failed:", row.idLabel);
    return false;
  }
  auto& tracking = transaction.GetOrCreateShopItemTrackingData();
  tracking.shopItem_id = row.id;
  tracking.shopItemTitle = item.GetTitleForAudit();
  tracking.shopItemSubtitle = item.GetSubtitleForAudit();
  if (const auto* pending = pendingPurchases->GetForShopItem(&row)) {
    if (pending->IAPPurchasingPreCalculatedRewards)
      rewardSystem->AddRewardsFromTO(pending->IAPPurchasingPreCalculatedRewards->Rewards, &transaction);
  } else {
    if (item.GetPrecalculatedRewards())
      rewardSystem->AddRewardsFromTO(item.GetPrecalculatedRewards()->Rewards, &transaction);
    OpenBoughtBox(item, transaction);
  }
  if (row.HideInShopListWhenAtMaxPurchases && !item.WithinMaxPurchases())
    TryPopulateAnalytics(item.ItemTO(), AnalyticsNames::IAPBundleEndEvent);
  return true;
}

void ShopSystem::OpenBoughtBox(const LegacyShopItem& item, Transaction& transaction) {
  const model::GachaBoxRewardTO* reward = item.GetFirstGachaBoxReward();
  if (!reward || !reward->GachaBox || !BoxTests::IsFilledWhenOpened(reward->GachaBox->box())) return;
  // The item stays sealed for the next purchase. But older games store the songs of a wish-list box in it.
  const bool isWishlist = BoxTests::TestIsWishlistBox(reward->GachaBox.get());
  const Ptr<model::GachaBoxTO> box = isWishlist ? reward->GachaBox : DeepCopy(reward->GachaBox);
  gachaBoxes->EvaluateGachaBoxBeatmaps(*box);
  auto steps = transaction.FindStepsForType<GachaBoxTransactionStep>(YesNoAny::No);
  if (!box->beatmapSelection) return;
  for (BeatmapTemplate* beatmap : box->beatmapSelection->beatmaps())
    if (beatmap)
      unlockSong->Cmd_UnlockSong(
          *beatmap, config::BeatmapRewardSource::NA, &transaction, steps.empty() ? nullptr : steps[0]);
}

void ShopSystem::TryPopulateAnalytics(const Item& item, const char* eventName) const {
  const Template* row = item.Template();
  if (!analytics->Enabled || !row || !Purchasables::IsIAP(row->PurchasableTemplate()) || !item.PreCalculatedRewards ||
      item.PreCalculatedRewards->Rewards.empty())
    return;
  const auto* box = As<model::GachaBoxRewardTO>(&item.PreCalculatedRewards->Rewards[0]);
  if (!box || !box->GachaBox) return;
  auto event = New<VexorAnalyticEvent>(eventName);
  event->Add(AnalyticsNames::iap_game_product_id, Purchasables::GetIAPGameProductId(row->PurchasableTemplate()));
  event->Add(AnalyticsNames::iap_bundle_end_time, GetShowEndTime(*row).UnixMilliseconds());
  if (BoxTests::TestIsWishlistBox(box->GachaBox.get()))
    event->Add(AnalyticsNames::WishlistBeatmapTotal, likedBeatmaps->GetTotalNumLikedAndUnownedBeatmaps());
  analytics->Track(event);
}

}  // namespace lumaro::logic
