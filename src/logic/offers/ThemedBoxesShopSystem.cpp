#include "logic/offers/ThemedBoxesShopSystem.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/boxes/BoxSteps.h"
#include "logic/campaign/BeatmapFilterSystem.h"
#include "logic/campaign/SongSelectionWeightingUtils.h"
#include "logic/campaign/UnlockSongProcess.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserRandoms.h"
#include "logic/purchases/commands/PurchaseCommands.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/shop/ShopSystem.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/TimeCycleUtils.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"

namespace lumaro::logic {

static constexpr std::int64_t kSeedStep = 317;  // players keep their boxes when the game is updated

const config::ShopThemeBoxSettings* ThemedBoxesShopSystem::Settings() const { return gameConfig->ShopSettings ? gameConfig->ShopSettings->ThemeBoxSettings.get() : nullptr; }

std::int64_t ThemedBoxesShopSystem::GetRotationCycleNow() const {
  return Settings() ? TimeCycleUtils::GetRotationCycleForTime(Settings()->cycleSettings.get(), time->Timestamp()) : 0;
}

ThemedBoxesShopSystem::Beatmaps ThemedBoxesShopSystem::GetAllBeatmapsInBundle(const Box& box) const { return filters->GetFilteredPool(box.songPool, box.filters); }
ThemedBoxesShopSystem::Beatmaps ThemedBoxesShopSystem::GetEligibleBeatmapsInBundle(const Box& box) const { return filters->WhereNotOwnedNorReserved(GetAllBeatmapsInBundle(box)); }
bool ThemedBoxesShopSystem::HasEnoughSongsToGiveFrom(const Box& box) const { return int(GetEligibleBeatmapsInBundle(box).size()) >= std::max(1, box.pickCount); }

ThemedBoxesShopSystem::Items ThemedBoxesShopSystem::GenerateShopItemsForRotationCycle(std::int64_t rotationCycle) {
  std::optional<DateTime> end = Settings() ? TimeCycleUtils::GetStartTimeForCycle(Settings()->cycleSettings.get(), rotationCycle + 1) : std::nullopt;
  if (!end || Settings()->pickCount < 1) return {};
  Items items;
  auto offer = [&](Box& box) {
    items.push_back(New<ThemedBoxShopItem>(Concat("theme-box-", box.id), end, ShopOffer::Place{Settings()->category(), int(items.size()) + 1, Settings()->shopItemPrefab()}));
    items.back()->Template = &box;
  };
  std::vector<Box*> candidates;
  for (Box& box : gameConfig->ShopThemedBoxes)
    if (box.pickCount > 0) candidates.push_back(&box);
  if (rotationCycle == Data().cycle)
    for (Box* kept : Data().Boxes()) {
      if (!kept || !HasEnoughSongsToGiveFrom(*kept)) continue;
      std::erase(candidates, kept);
      offer(*kept);
    }
  VexorRandom random = VexorRandom::CreateFromLong(playerData->ProfileCreationTime().UnixMilliseconds() + rotationCycle * kSeedStep);
  while (!candidates.empty() && int(items.size()) < Settings()->pickCount) {
    auto drawn = candidates.begin() + random.Range(0, int(candidates.size()));
    Box& box = **drawn;
    candidates.erase(drawn);
    if (requirements->IsRequirementsMet(box.requirements()) && HasEnoughSongsToGiveFrom(box)) offer(box);
  }
  return items;
}

const ThemedBoxesShopSystem::Items& ThemedBoxesShopSystem::GetShopItemsNow() {
  bool isOn = featureFlags->ThemedBoxesEnabled();
  std::int64_t cycle = isOn ? GetRotationCycleNow() : 0;
  int songs = int(beatmaps->Songs().size());
  if (itemsNow && cycleOfItems == cycle && songsWhenMade == songs) return *itemsNow;
  cycleOfItems = cycle;
  songsWhenMade = songs;
  itemsNow = isOn ? GenerateShopItemsForRotationCycle(cycle) : Items{};
  return *itemsNow;
}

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

bool ThemedBoxesShopSystem::NeedsToUpdateSystem() { return featureFlags->ThemedBoxesEnabled() && (Data().cycle != GetRotationCycleNow() || Data().Boxes_id != BoxesNow()); }

void ThemedBoxesShopSystem::Cmd_UpdateSystem() {
  if (!featureFlags->ThemedBoxesEnabled()) return;
  std::vector<std::uint32_t> boxes = BoxesNow();
  Data().cycle = GetRotationCycleNow();
  Data().Boxes_id = std::move(boxes);
}

void ThemedBoxesShopSystem::PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) { shopItems.insert(shopItems.end(), GetShopItemsNow().begin(), GetShopItemsNow().end()); }
std::optional<DateTime> ThemedBoxesShopSystem::GetTimeToRefreshShopItemList() { return GetShopItemsNow().empty() ? std::nullopt : GetShopItemsNow().front()->ExpiryTime(); }

// ---- Buying one

VexorResult BuyShopThemedBox_VexorAuditCmd::Execute(const commands::BuyShopThemedBox_VexorAudit& audit) {
  const config::ShopThemedBoxTemplate* box = audit.themeBox();
  if (!box) return VexorResult::CreateFail(NoBox, "Null themeBox in audit.");
  Ref<ThemedBoxShopItem> offer;
  std::string offered;
  for (const Ref<ThemedBoxShopItem>& item : boxes->GetShopItemsNow()) {
    if (item->Template.get() == box) offer = item;
    offered += (offered.empty() ? "" : ", ") + item->Template->idLabel;
  }
  if (!offer)
    return VexorResult::CreateFail(NotOffered, Concat("ThemedBox ", box->idLabel, " is not eligible at time ", audit.timestamp().ToString(), ". Eligible bundles: ", offered));
  std::vector<config::BeatmapTemplate*> songs = boxes->GetEligibleBeatmapsInBundle(*box);
  if (songs.empty()) return VexorResult::CreateFail(NothingToGive, "Nothing matched in filter to reward.");

  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::ShopThemedBox);
  config::CurrencyDefinition* currency = box->cost ? box->cost->currency() : nullptr;
  int price = currency ? box->cost->amount : 0;
  if (currency && !currencies->TryDecrease(currency, price, transaction.get()))
    return VexorResult::CreateFail(CantAfford, Concat("Can not afford to buy ThemedBox, cost ", price, ". owned ", currencies->GetActualValue(currency)));
  std::string name = Concat("theme-box-", box->id, "-", box->idLabel);
  Rewards given = Give(*box, std::move(songs), name, *transaction);
  if (analytics->Enabled) {
    auto event = currencies->CreatePurchaseAnalytic(name, currency, price);
    currencies->AddCommonCurrenciesToAnalyticEvent(*event);
    analytics->Track(event);
  }
  events->Dispatch(BuyShopItemCompleteEventV2{offer->UniqueShopId(), /*IsIAP=*/false, AuditHelpers::GetBalanceChanges(transaction.get()), {}, given, transaction,
                                              RewardSource::ShopThemedBox});
  transaction->Analytics_RewardSourceString = "Shop";
  transaction->SetCustomAnalyticSourceForType(TypeOf<SongAddedTransactionStep>(), name);
  transaction->SetCustomAnalyticSourceForType(TypeOf<CurrencyTransactionStep>(), name);
  transaction->Analytics_AddBalances = true;
  transaction->Complete();
  shop->Cmd_RefreshShop(audit.timestamp());
  return VexorResult::CreateSuccess();
}

BuyShopThemedBox_VexorAuditCmd::Rewards BuyShopThemedBox_VexorAuditCmd::Give(const config::ShopThemedBoxTemplate& box, std::vector<config::BeatmapTemplate*> songs,
                                                                             const std::string& name, Transaction& transaction) {
  auto step = New<GenericBoxTransactionStep>(gameConfig->Root(), box.boxVisual() ? box.boxVisual()->OpeningVisual : Ptr<config::BoxOpeningVisual>{});
  step->ItemId = name;
  transaction.AddStep(step);
  Rewards given;
  VexorRandom random(randoms->GetNextRandomGachaSeed(), 0);
  for (int left = box.pickCount; left > 0 && !songs.empty(); --left) {
    config::BeatmapTemplate* song = SongSelectionWeightingUtils::ChooseWeightedTemplate(songs, SongSelectionWeightingUtils::gacha, random);
    if (!song) break;
    std::erase(songs, song);
    unlockSong->Cmd_UnlockSong(*song, config::BeatmapRewardSource::ShopRecordBox, &transaction, step.get());
    auto reward = New<config::BeatmapRewardTemplate>(gameConfig->Root());
    reward->Beatmap_id = song->id;
    given.push_back(reward);
  }
  for (config::BaseRewardTemplate& extra : box.extraRewards) {
    rewardSystem->AddRewardFromTemplate(&extra, &transaction);
    given.push_back(&extra);
  }
  return given;
}

}  // namespace lumaro::logic
