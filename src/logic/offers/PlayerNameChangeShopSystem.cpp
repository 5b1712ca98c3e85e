#include "logic/offers/PlayerNameChangeShopSystem.h"

#include "logic/offers/SeasonPassShops.h"
#include "model/config/game.h"

namespace lumaro::logic {

static constexpr const char* kProduct = "shop-player-name-change";

Ref<ShopOffer> PlayerNameChangeShopSystem::GetActiveShopItem() {
  if (item || !names->CanChangeName()) return item;
  item = container->Create<ShopOffer>(
      kProduct, std::nullopt,
      ShopOffer::Place{Settings()->category(), Settings()->categoryOrdering, Settings()->shopItemPrefab()});
  item->SellFor(Settings()->pricePoint(), New<model::PlayerNameChangePurchaseDataPayload>(gameConfig->Root()),
                RewardSource::PlayerNameChange, kProduct);
  return item;
}

void PlayerNameChangeShopSystem::PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) {
  if (GetActiveShopItem()) shopItems.push_back(item);
}

Ptr<model::BaseRewardCollectionTO> PlayerNameChangeShopSystem::GetRewards(const Payload&) {
  if (!Settings()) return nullptr;
  auto reward = New<config::CurrencyRewardTemplate>(gameConfig->Root());
  reward->Currency_id = Settings()->currency_id;
  reward->Amount = Settings()->amount;
  return MakePurchaseRewards(gameConfig->Root(), {reward});
}

std::vector<Ptr<model::IAPPurchaseData>> PlayerNameChangeShopSystem::GetAllPossibleIAPPurchaseDataForSession() {
  auto product = GetActiveShopItem() ? item->PurchaseDataWrapper().IAPPurchaseData : nullptr;
  return product ? std::vector{product} : std::vector<Ptr<model::IAPPurchaseData>>{};
}

// The front end shows one dialog for a lost name change and a lost season pass, so they share the event.
void PlayerNameChangeShopSystem::SendFailedToRecoverPurchaseAudit(const Payload&) {
  events->Dispatch(PremiumSeasonPassShopSystem_PurchaseFailedToRecoverEvent{});
}

}  // namespace lumaro::logic
