#include "logic/shop/offers/EventShops.h"

#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/utilities/Queries.h"
#include "model/config/shop.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

// The store must know the products before the event starts.
static constexpr TimeSpan kProductsAheadOfTime = TimeSpan::FromMilliseconds(16 * 86'400'000);

int EventShopItem::GetNumberOfPurchases() const {
  const LiveOpsEvent* running = events->Find(Event.get());
  if (const auto* board = dynamic_cast<const LiveOpsLeaderboardEvent*>(running)) return board->Data().numShopPurchases;
  const auto* totaliser = dynamic_cast<const LiveOpsTotaliserEvent*>(running);
  return totaliser ? totaliser->Data().numBoosterShopPurchases : 0;
}

bool EventShopItem::HasExpired() const { return time->Timestamp() > *ExpiryTime(); }

// ---- Both shops

const std::vector<Ref<EventShopItem>>& BaseEventShop::AllItems() {
  if (!items) {
    items.emplace();
    for (BaseLiveOpsEventTemplate& event : eventConfig->LiveOpsEvents) AddItemFor(event);
  }
  return *items;
}

void BaseEventShop::AddItem(
    BaseLiveOpsEventTemplate& event, std::string id, DateTime expiry, ShopOffer::Place place,
    const config::BaseSkuMapping* price, Ptr<model::BasePurchaseDataPayload> payload, RewardSource source) {
  auto item = container->Create<EventShopItem>(id, expiry, place);
  item->Event = &event;
  item->SellFor(price, std::move(payload), source, id);
  items->push_back(item);
}

std::vector<Ref<EventShopItem>> BaseEventShop::GetActiveItems() {
  std::vector<Ref<EventShopItem>> active;
  for (const Ref<EventShopItem>& item : AllItems()) {
    const LiveOpsEvent* event = events->Find(item->Event.get());
    if (!event || *item->ExpiryTime() <= time->Timestamp() || event->CanEndEventNow()) continue;
    if (Purchases purchases = PurchasesOf(*event); purchases.most >= 1 && purchases.done >= purchases.most) continue;
    active.push_back(item);
    item->SetCategoryOrdering(Ordering(int(active.size())));
  }
  return active;
}

std::vector<Ref<EventShopItem>> BaseEventShop::GetOfferedItems() {
  std::vector<Ref<EventShopItem>> offered = GetActiveItems();
  std::erase_if(offered, [&](const Ref<EventShopItem>& item) { return IsFinished(*events->Find(item->Event.get())); });
  return offered;
}

Ref<EventShopItem> BaseEventShop::GetShopItemForEvent(const BaseLiveOpsEventTemplate& event) {
  for (const Ref<EventShopItem>& item : AllItems())
    if (item->Event.get() == &event) return item;
  return {};
}

std::string BaseEventShop::WhyNot(const Payload& payload) {
  bool isOffered = AnyOf(GetActiveItems(), [&](const Ref<EventShopItem>& item) { return item->Sells(payload); });
  return isOffered && FinalCanPurchase(payload) ? "" : "No Event Reward";
}

bool BaseEventShop::CanGiveLate(const Payload& payload) {
  return AnyOf(AllItems(), [&](const Ref<EventShopItem>& item) { return item->Sells(payload); });
}

void BaseEventShop::PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) {
  for (const Ref<EventShopItem>& item : GetOfferedItems()) shopItems.push_back(item);
}

std::optional<DateTime> BaseEventShop::GetTimeToRefreshShopItemList() {
  std::optional<DateTime> next;
  for (const Ref<EventShopItem>& item : GetActiveItems())
    next = next ? std::min(*next, *item->ExpiryTime()) : *item->ExpiryTime();
  return next;
}

// Includes the products of ended events, because a purchase of one may still be pending in the store.
std::vector<Ptr<model::IAPPurchaseData>> BaseEventShop::GetAllPossibleIAPPurchaseDataForSession() {
  std::vector<Ptr<model::IAPPurchaseData>> products;
  for (const Ref<EventShopItem>& item : AllItems()) {
    auto product = item->PurchaseDataWrapper().IAPPurchaseData;
    if (product && item->Event->startTime() < time->Timestamp() + kProductsAheadOfTime) products.push_back(product);
  }
  return products;
}

// ---- The shop of a leaderboard event

void LeaderboardEventShopSystem::AddItemFor(BaseLiveOpsEventTemplate& event) {
  auto* board = As<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(&event);

  if (!featureFlags->LeaderboardEventsShopEnabled() || !board || !board->shopEnabled || !board->shopPricePoint() ||
      board->shopRewards.empty())
    return;
  auto payload = New<model::LeaderboardEventShopPurchaseDataPayload>(gameConfig->Root());
  payload->leaderboardEvent_Nullable_id = event.id;
  for (config::BaseRewardTemplate& reward : board->shopRewards) payload->rewards.Add(&reward);
  payload->pricePoint_id = board->shopPricePoint_id;
  AddItem(event, Concat("shop-leaderboard-event-", event.id),
          EndOfOffer(event.endTime() + board->eventEndedCooloffDuration(), settings->shopExpiryTimeAdjustment()),
          {settings->shopCategory(), settings->shopCategoryOrdering, settings->shopItemPrefab()},
          board->shopPricePoint(), payload, RewardSource::ShopSongLeaderboardEvent);
}

BaseEventShop::Purchases LeaderboardEventShopSystem::PurchasesOf(const LiveOpsEvent& event) const {
  const auto& board = static_cast<const LiveOpsLeaderboardEvent&>(event);
  return {board.Data().numShopPurchases, board.Template().shopMaxPurchases};
}

// The offer contains tickets for the prize wheel.
bool LeaderboardEventShopSystem::IsFinished(const LiveOpsEvent& event) const {
  const auto& board = static_cast<const LiveOpsLeaderboardEvent&>(event);
  const auto& prizes = board.Template().gachaRewards;
  return prizes && board.Data().gachaData &&
         tieredGachas->HasOnlyMoneyLeft(
             *prizes, *board.Data().gachaData, *gameConfig->CommonCurrencies->HardCurrency());
}

void LeaderboardEventShopSystem::SendFailedToRecoverPurchaseAudit(const Payload& payload) {
  LeaderboardEventShopSystem_PurchaseFailedToRecoverEvent failure;
  if (const auto* mine = Mine(payload)) {
    auto* event = As<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(mine->leaderboardEvent_Nullable());
    failure = {mine->leaderboardEvent_Nullable_id, event, mine->pricePoint(), RewardsOf(payload)};
  }
  dispatcher->Dispatch(failure);
}

// ---- Boosters for a totaliser

void TotaliserEvtBoosterShopSystem::AddItemFor(BaseLiveOpsEventTemplate& event) {
  auto* totaliser = As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(&event);
  if (!totaliser || !totaliser->boosterShopPricePoint() || totaliser->boosterShopRewards.empty()) return;
  auto payload = New<model::TotaliserEventBoosterPurchaseDataPayload>(gameConfig->Root());
  payload->event_Nullable_id = event.id;
  for (config::BaseRewardTemplate& reward : totaliser->boosterShopRewards) payload->rewards.Add(&reward);
  payload->pricePoint_id = totaliser->boosterShopPricePoint_id;
  AddItem(event, Concat("shop-totaliser-event-", event.id),
          EndOfOffer(event.endTime(), settings->shopExpiryTimeAdjustment()),
          {settings->shopCategory(), 0, settings->shopItemPrefab()}, totaliser->boosterShopPricePoint(), payload,
          RewardSource::TotaliserEventBoosterShop);
}

BaseEventShop::Purchases TotaliserEvtBoosterShopSystem::PurchasesOf(const LiveOpsEvent& event) const {
  const auto& totaliser = static_cast<const LiveOpsTotaliserEvent&>(event);
  return {totaliser.Data().numBoosterShopPurchases, totaliser.Template().boosterShopMaxPurchases};
}

bool TotaliserEvtBoosterShopSystem::IsFinished(const LiveOpsEvent& event) const {
  return IsTotaliserComplete(static_cast<const LiveOpsTotaliserEvent&>(event));
}

void TotaliserEvtBoosterShopSystem::SendFailedToRecoverPurchaseAudit(const Payload& payload) {
  TotaliserEvtBoosterShopSystem_PurchaseFailedToRecoverEvent failure;
  if (const auto* mine = Mine(payload)) {
    auto* event = As<liveopseventconfig::LiveOpsTotaliserEventTemplate>(mine->event_Nullable());
    failure = {mine->event_Nullable_id, event, mine->pricePoint(), RewardsOf(payload)};
  }
  dispatcher->Dispatch(failure);
}

}  // namespace lumaro::logic
