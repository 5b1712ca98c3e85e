/*
 * Sells the premium pass of a season, alone or together with levels. The common base lets each
 * shop build its items for all seasons once, and then searches this list to find what is on sale,
 * what the store must know and whether a late payment can still be given. The shops add the price
 * and the rewards for their own type of payload. Both look at the same active season and the same
 * open purchases, so a payment begun in one of them closes the other.
 */
#include "logic/shop/offers/SeasonPassShops.h"

#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

using PassPayload = model::PremiumSeasonPassPurchaseDataPayload;
using BoosterPayload = model::PremiumSeasonPassBoosterPurchaseDataPayload;

// ---- The common part

const std::vector<Ref<BaseSeasonPassShop::Item>>& BaseSeasonPassShop::AllItems() {
  // The list must exist before the loop, because AddItem appends to it. It is built once, even if
  // it turns out empty, so seasons that are added to the configuration later do not appear.
  if (!items) {
    items.emplace();
    for (LiveOpsSeasonTemplate& season : seasonConfig->Seasons) AddItemsOf(season);
  }
  return *items;
}

void BaseSeasonPassShop::AddItem(
    LiveOpsSeasonTemplate& season, config::TourPassBoosterTemplate* booster, const std::string& id,
    const config::BaseSkuMapping* price, Ptr<model::BasePurchaseDataPayload> payload, RewardSource source) {
  const ShopOffer::Place place{
      seasonSettings->premiumPassShopCategory(), seasonSettings->premiumPassShopCategoryOrdering,
      seasonSettings->premiumPassShopItemAsset()};
  // The adjustment from the settings goes into the end of the offer, so that can differ from the
  // end of the season.
  const DateTime end = EndOfOffer(season.endTime(), seasonSettings->premiumPassShopExpiryTimeAdjustment());
  auto item = container->Create<Item>(id, end, place);
  item->Season = &season;
  item->Booster = booster;
  item->SellFor(price, std::move(payload), source, id);
  items->push_back(item);
}

// A null booster stands for the plain pass. The comparison of times is strict, so an item is gone
// at the very moment it expires. Reading the expiry time without a check relies on AddItem, which
// gives each item one.
Ref<BaseSeasonPassShop::Item> BaseSeasonPassShop::FindActiveItem(const config::TourPassBoosterTemplate* booster) {
  if (!seasons->ActiveSeason() || seasons->PremiumPassActive()) return {};
  for (const Ref<Item>& item : AllItems())
    if (item->Booster.get() == booster && item->Season == seasons->ActiveSeason() &&
        *item->ExpiryTime() > time->Timestamp() && !IsOtherPassBeingPaidFor(*item))
      return item;
  return {};
}

std::optional<DateTime> BaseSeasonPassShop::GetTimeToRefreshShopItemList() {
  Ref<Item> item = GetActiveItem();
  return item ? item->ExpiryTime() : std::nullopt;
}

// The price of the plain pass is required for the booster as well, because both shops use this
// check before a purchase.
bool BaseSeasonPassShop::CanBuyPass() {
  return seasons->ActiveSeason() && seasons->ActiveSeason()->premiumPassPricePoint() && !seasons->PremiumPassActive();
}

// The store can take days to confirm a payment. The pass then counts for the current season, even if it was bought in
// an earlier one, and a second pass would be of no use.
bool BaseSeasonPassShop::IsOtherPassBeingPaidFor(const Item& offered) {
  // A payment for the offered item itself does not count. While the plain pass is being paid for,
  // this is false for the plain pass and true for a booster.
  return AnyOf(purchases->GetItems(), [&](const model::PlayerPurchasingItemTO& begun) {
    const Payload* payload = begun.Purchase ? begun.Purchase->data.get() : nullptr;
    return (As<const PassPayload>(payload) || As<const BoosterPayload>(payload)) && !offered.Sells(*payload);
  });
}

// An empty text means that the purchase is allowed. Only items of the active season count here,
// while CanGiveLate accepts those of any season.
std::string BaseSeasonPassShop::WhyNot(const Payload& payload) {
  bool isOffered = AnyOf(AllItems(), [&](const Ref<Item>& item) {
    return item->Season == seasons->ActiveSeason() && item->Sells(payload) && !IsOtherPassBeingPaidFor(*item);
  });
  // A season stays active after its end, until the player has claimed its rewards.
  return isOffered && CanBuyPass() && !seasons->ShouldChangeSeasonNow() ? "" : "No Event Reward";
}

bool BaseSeasonPassShop::CanGiveLate(const Payload& payload) {
  // A second pass is still worth something if the settings refund it in currency. Otherwise an
  // owned pass makes the late purchase useless.
  const bool isRefunded = seasons->PremiumPassActive() && seasonSettings->ownedPassCurrencyRefund;
  // If season 8 is active and the payload is for season 7, WhyNot refuses it, but this accepts it
  // while the pass of season 8 can be bought. A payload that no item sells, such as one for an
  // unknown season, fails in each case.
  return (!seasons->ActiveSeason() || isRefunded || CanBuyPass()) &&
         AnyOf(AllItems(), [&](const Ref<Item>& item) { return item->Sells(payload); });
}

std::vector<Ptr<model::IAPPurchaseData>> BaseSeasonPassShop::GetAllPossibleIAPPurchaseDataForSession() {
  std::vector<Ptr<model::IAPPurchaseData>> products;
  // Expired items are included, since their payments can still arrive. Items without a store
  // product are left out.
  for (const Ref<Item>& item : AllItems())
    if (auto product = item->PurchaseDataWrapper().IAPPurchaseData) products.push_back(product);
  return products;
}

Ptr<config::BaseRewardTemplate> BaseSeasonPassShop::PassReward(std::uint32_t boughtSeasonId) {
  auto pass = New<config::SeasonPremiumPassRewardTemplate>(gameConfig->Root());
  // A pass bought in season 7 gives the pass of season 8 if that is active now. It stays 7 only if
  // no season is active.
  pass->season_id = seasons->ActiveSeason() ? seasons->ActiveSeason()->id : boughtSeasonId;
  return pass;
}

// ---- The pass

void PremiumSeasonPassShopSystem::AddItemsOf(LiveOpsSeasonTemplate& season) {
  if (!season.premiumPassPricePoint()) return;
  auto payload = New<PassPayload>(gameConfig->Root());
  payload->season_id = season.id;
  // The name uses the season's number, but the payload its id. A season with id 8 and number 1
  // becomes shop-season-pass-1, so seasons need different numbers to get different names.
  AddItem(season, nullptr, Concat("shop-season-pass-", season.seasonNumber), season.premiumPassPricePoint(), payload,
          RewardSource::ShopSongLeaderboardEvent);
}

void PremiumSeasonPassShopSystem::PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) {
  if (auto item = GetActiveShopItem()) shopItems.push_back(item);
}

Ptr<model::BaseRewardCollectionTO> PremiumSeasonPassShopSystem::GetRewards(const Payload& payload) {
  const auto* mine = As<const PassPayload>(&payload);
  // Null for a payload of another type, such as that of the booster.
  return mine ? MakePurchaseRewards(gameConfig->Root(), {PassReward(mine->season_id)}) : nullptr;
}

config::BaseSkuMapping* PremiumSeasonPassShopSystem::GetSkuMapping(const Payload& payload) {
  const auto* mine = As<const PassPayload>(&payload);
  // The bought season decides the price. The active one is only the substitute if the payload has
  // another type or its season is no longer known.
  const LiveOpsSeasonTemplate* season = mine && mine->season() ? mine->season() : seasons->ActiveSeason();
  return season ? season->premiumPassPricePoint() : nullptr;
}

void PremiumSeasonPassShopSystem::SendFailedToRecoverPurchaseAudit(const Payload& payload) {
  const auto* mine = As<const PassPayload>(&payload);
  TellFailedToRecover(mine ? mine->season_id : 0, mine ? mine->season() : nullptr);
}

// ---- The pass with levels

void PremiumSeasonPassBoosterShopSystem::AddItemsOf(LiveOpsSeasonTemplate& season) {
  // Each season gets an item for each booster with a price, so two seasons and three such boosters
  // make six.
  for (config::TourPassBoosterTemplate& booster : gameConfig->TourPassBoosterTemplates) {
    if (!booster.pricePoint()) continue;
    auto payload = New<BoosterPayload>(gameConfig->Root());
    payload->season_id = season.id;
    // The payload carries the levels and the price itself. GetRewards and GetSkuMapping read them
    // there, and do not have to find the booster again.
    payload->seasonLevelReward = booster.seasonLevelReward;
    payload->pricePoint_id = booster.pricePoint_id;
    AddItem(season, &booster, Concat("shop-season-pass-booster-", season.seasonNumber, "-", booster.idLabel),
            booster.pricePoint(), payload, RewardSource::SeasonPassBoosterPurchase);
  }
}

Ref<BaseSeasonPassShop::Item> PremiumSeasonPassBoosterShopSystem::GetActiveBoosterShopItem() {
  const auto* settings = gameConfig->TourPassBoosterSettings.get();
  // All boosters have items, but only the one chosen in the settings is shown. Without a choice it
  // must stop here, because FindActiveItem would take null for the plain pass.
  return settings && settings->activeTourPassBoosterTemplate()
             ? FindActiveItem(settings->activeTourPassBoosterTemplate())
             : nullptr;
}

Ptr<model::BaseRewardCollectionTO> PremiumSeasonPassBoosterShopSystem::GetRewards(const Payload& payload) {
  const auto* mine = As<const BoosterPayload>(&payload);
  if (!mine) return nullptr;
  RewardTemplates rewards{PassReward(mine->season_id)};
  // The levels are optional, and a booster without them gives just the pass.
  if (mine->seasonLevelReward) rewards.push_back(mine->seasonLevelReward);
  return MakePurchaseRewards(gameConfig->Root(), rewards);
}

config::BaseSkuMapping* PremiumSeasonPassBoosterShopSystem::GetSkuMapping(const Payload& payload) {
  const auto* mine = As<const BoosterPayload>(&payload);
  // The price in the payload counts only while its season is known. Otherwise the active season's
  // plain pass gives the price.
  if (mine && mine->season()) return mine->pricePoint();
  return seasons->ActiveSeason() ? seasons->ActiveSeason()->premiumPassPricePoint() : nullptr;
}

void PremiumSeasonPassBoosterShopSystem::SendFailedToRecoverPurchaseAudit(const Payload& payload) {
  const auto* mine = As<const BoosterPayload>(&payload);
  TellFailedToRecover(mine ? mine->season_id : 0, mine ? mine->season() : nullptr);
}

}  // namespace lumaro::logic
