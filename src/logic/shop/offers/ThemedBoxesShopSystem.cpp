/*
 * Chooses the themed boxes that a player is offered in a rotation cycle and keeps that choice
 * steady. Boxes saved in the profile for the same cycle come first, and free places are filled by
 * a draw that is seeded per player and cycle. GetShopItemsNow caches the result, and the shop's
 * queries read through it. Cmd_UpdateSystem writes the ids of the offered boxes back to the
 * profile.
 */
#include "logic/shop/offers/ThemedBoxesShopSystem.h"

#include "logic/campaign/songs/BeatmapFilterSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/requirements/Requirements.h"
#include "logic/shop/offers/SongBoxSale.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/TimeCycleUtils.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

// Never change this, so that players keep their boxes after an update.
static constexpr std::int64_t kBoxSeedStep = 317;

const config::ShopThemeBoxSettings* ThemedBoxesShopSystem::Settings() const {
  return gameConfig->ShopSettings ? gameConfig->ShopSettings->ThemeBoxSettings.get() : nullptr;
}

std::int64_t ThemedBoxesShopSystem::GetRotationCycleNow() const {
  return Settings() ? TimeCycleUtils::GetRotationCycleForTime(Settings()->cycleSettings.get(), time->Timestamp()) : 0;
}

ThemedBoxesShopSystem::Beatmaps ThemedBoxesShopSystem::GetAllBeatmapsInBundle(const Box& box) const {
  return filters->GetFilteredPool(box.songPool, box.filters);
}
ThemedBoxesShopSystem::Beatmaps ThemedBoxesShopSystem::GetEligibleBeatmapsInBundle(const Box& box) const {
  return filters->WhereNotOwnedNorReserved(GetAllBeatmapsInBundle(box));
}
// A box with pickCount 3 needs three songs that are neither owned nor reserved. The lower limit of
// one means that a box without songs never passes.
bool ThemedBoxesShopSystem::HasEnoughSongsToGiveFrom(const Box& box) const {
  return int(GetEligibleBeatmapsInBundle(box).size()) >= std::max(1, box.pickCount);
}

ThemedBoxesShopSystem::Items ThemedBoxesShopSystem::GenerateShopItemsForRotationCycle(std::int64_t rotationCycle) {
  // An offer ends when the next cycle starts, so boxes of cycle 12 expire at the start of cycle
  // 13. Without settings or a start time there is no offer at all.
  std::optional<DateTime> end =
      Settings() ? TimeCycleUtils::GetStartTimeForCycle(Settings()->cycleSettings.get(), rotationCycle + 1)
                 : std::nullopt;
  if (!end || Settings()->pickCount < 1) return {};
  Items items;
  auto offer = [&](Box& box) {
    // The ordering counts from 1, because the list does not yet hold the new item: the first box
    // gets 0 + 1.
    items.push_back(container->Create<ThemedBoxShopItem>(
        Concat("theme-box-", box.id), end,
        ShopOffer::Place{Settings()->category(), int(items.size()) + 1, Settings()->shopItemPrefab()}));
    items.back()->Template = &box;
  };
  std::vector<Box*> candidates;
  for (Box& box : gameConfig->ShopThemedBoxes)
    if (box.pickCount > 0) candidates.push_back(&box);
  // Saved boxes count only in the cycle they were saved for. They are not tested against the
  // requirements again, so a box on sale stays when these are no longer met. Each one leaves the
  // candidates, or the draw below could offer it a second time.
  if (rotationCycle == Data().cycle)
    for (Box* kept : Data().Boxes()) {
      if (!kept || !HasEnoughSongsToGiveFrom(*kept)) continue;
      std::erase(candidates, kept);
      offer(*kept);
    }
  // The seed moves by 317 per cycle: cycle 2 adds 634 to the creation time in milliseconds. The
  // same player and cycle therefore start the same random sequence.
  VexorRandom random =
      VexorRandom::CreateFromLong(playerData->ProfileCreationTime().UnixMilliseconds() + rotationCycle * kBoxSeedStep);
  while (!candidates.empty() && int(items.size()) < Settings()->pickCount) {
    auto drawn = candidates.begin() + random.Range(0, int(candidates.size()));
    Box& box = **drawn;
    // The box is removed before it is tested, so a rejected one is not drawn again and the loop
    // ends. Its reference is taken first, because erasing invalidates the iterator.
    candidates.erase(drawn);
    if (requirements->IsRequirementsMet(box.requirements()) && HasEnoughSongsToGiveFrom(box)) offer(box);
  }
  return items;
}

// The list is rebuilt when the cycle, the number of songs or the reserved songs change. The
// returned reference points into the cache, so callers must not hold it across a rebuild or
// InvalidateCache.
const ThemedBoxesShopSystem::Items& ThemedBoxesShopSystem::GetShopItemsNow() {
  bool isOn = featureFlags->ThemedBoxesEnabled();
  std::int64_t cycle = isOn ? GetRotationCycleNow() : 0;
  int songs = int(beatmaps->Songs().size());
  const Beatmaps& reserved = purchases->GetAllTrackedBeatmaps();
  if (itemsNow && cycleOfItems == cycle && songsWhenMade == songs && reservedWhenMade == reserved) return *itemsNow;
  cycleOfItems = cycle;
  songsWhenMade = songs;
  reservedWhenMade = reserved;
  itemsNow = isOn ? GenerateShopItemsForRotationCycle(cycle) : Items{};
  return *itemsNow;
}

// Searches all songs of each offered box, including owned and reserved ones. The first box in shop
// order wins, and the result is empty if none contains the song.
Ref<ThemedBoxShopItem> ThemedBoxesShopSystem::FindBuyableBoxForBeatmap(const config::BeatmapTemplate& beatmap) {
  for (const Ref<ThemedBoxShopItem>& item : GetShopItemsNow())
    if (AnyOf(GetAllBeatmapsInBundle(*item->Template), [&](auto* each) { return each->id == beatmap.id; })) return item;
  return {};
}

std::vector<std::uint32_t> ThemedBoxesShopSystem::BoxesNow() {
  std::vector<std::uint32_t> ids;
  for (const Ref<ThemedBoxShopItem>& item : GetShopItemsNow()) ids.push_back(item->Template->id);
  return ids;
}

bool ThemedBoxesShopSystem::NeedsToUpdateSystem() {
  // The ids are compared in order, so the same boxes in another order also call for an update.
  return featureFlags->ThemedBoxesEnabled() && (Data().cycle != GetRotationCycleNow() || Data().Boxes_id != BoxesNow());
}

void ThemedBoxesShopSystem::Cmd_UpdateSystem() {
  if (!featureFlags->ThemedBoxesEnabled()) return;
  // The old boxes are removed first. So an offer that is generated now is complete, as at the start of a session.
  Data().cycle = GetRotationCycleNow();
  Data().Boxes_id.clear();
  Data().Boxes_id = BoxesNow();
}

void ThemedBoxesShopSystem::PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) {
  shopItems.insert(shopItems.end(), GetShopItemsNow().begin(), GetShopItemsNow().end());
}
std::optional<DateTime> ThemedBoxesShopSystem::GetTimeToRefreshShopItemList() {
  // All items of one list are created with the same end, so the first can speak for the rest.
  return GetShopItemsNow().empty() ? std::nullopt : GetShopItemsNow().front()->ExpiryTime();
}

}  // namespace lumaro::logic
