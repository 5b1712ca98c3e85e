#include "logic/shop/offers/PlayerNameChangeShopSystem.h"

#include "logic/shop/offers/SeasonPassShops.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

static constexpr const char* kProduct = "shop-player-name-change";

Ref<ShopOffer> PlayerNameChangeShopSystem::GetActiveShopItem() {
  isActive = isActive || names->CanChangeName();
  return isActive ? Offer() : nullptr;
}

Ref<ShopOffer> PlayerNameChangeShopSystem::Offer() {
  if (offer) return offer;
  offer = container->Create<ShopOffer>(
      kProduct, std::nullopt,
      ShopOffer::Place{Settings()->category(), Settings()->categoryOrdering, Settings()->shopItemPrefab()});
  offer->SellFor(Settings()->pricePoint(), New<model::PlayerNameChangePurchaseDataPayload>(gameConfig->Root()),
                 RewardSource::PlayerNameChange, kProduct);
  return offer;
}

void PlayerNameChangeShopSystem::PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) {
  if (const Ref<ShopOffer> item = GetActiveShopItem()) shopItems.push_back(item);
}

Ptr<model::BaseRewardCollectionTO> PlayerNameChangeShopSystem::GetRewards(const Payload&) {
  if (!Settings()) return nullptr;
  auto reward = New<config::CurrencyRewardTemplate>(gameConfig->Root());
  reward->Currency_id = Settings()->currency_id;
  reward->Amount = Settings()->amount;
  return MakePurchaseRewards(gameConfig->Root(), {reward});
}

// The prices are requested from the store only once. So the price is already known if the player chooses a name later
// in the session.
std::vector<Ptr<model::IAPPurchaseData>> PlayerNameChangeShopSystem::GetAllPossibleIAPPurchaseDataForSession() {
  auto product = Settings() ? Offer()->PurchaseDataWrapper().IAPPurchaseData : nullptr;
  return product ? std::vector{product} : std::vector<Ptr<model::IAPPurchaseData>>{};
}

// The front end uses the same dialog for a lost name change and a lost season pass. So both use the same event.
void PlayerNameChangeShopSystem::SendFailedToRecoverPurchaseAudit(const Payload&) {
  events->Dispatch(PremiumSeasonPassShopSystem_PurchaseFailedToRecoverEvent{});
}

}  // namespace lumaro::logic
