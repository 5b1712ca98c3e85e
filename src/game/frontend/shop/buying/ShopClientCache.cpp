#include "game/frontend/shop/buying/ShopClientCache.h"

#include "core/collections/ListQueries.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopSystem.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

using logic::LegacyShopItem;

int ShopClientCache::GemsOf(const logic::LegacyShopItem& item) const {
  return logic::ShopItemTemplateExtensions::GetCurrencyRewardAmount(
      item.GetTemplate(), gameConfig->CommonCurrencies->HardCurrency());
}

std::vector<Ref<LegacyShopItem>> ShopClientCache::GemProviders() const {
  if (!gameConfig->ShopSettings) return {};
  std::vector<Ref<LegacyShopItem>> providers =
      FindAll(shopSystem->GetCurrentShopItems(), [this](const Ref<LegacyShopItem>& item) {
        return Exists(gameConfig->ShopSettings->shopItemsToConsiderAsGemProviders_id, item->ItemTO().Template_id) &&
               item->WithinMaxPurchases();
      });
  SortStable(providers, [this](const Ref<LegacyShopItem>& a, const Ref<LegacyShopItem>& b) {
    return GemsOf(*a) <=> GemsOf(*b);
  });
  return providers;
}

Ref<LegacyShopItem> ShopClientCache::SmallestWithAtLeast(int gems) const {
  return Find(GemProviders(), [&](const Ref<LegacyShopItem>& item) { return GemsOf(*item) >= gems; });
}

Ref<LegacyShopItem> ShopClientCache::FindForContinue(int gems) const {
  if (!gameConfig->ShopSettings || gameConfig->ShopSettings->shopItemsToConsiderAsGemProviders_id.empty())
    return nullptr;
  const Ref<LegacyShopItem> chosen =
      shopSystem->GetShopItemForTemplate(gameConfig->ShopSettings->defaultContinueGemsPurchaseItem());
  return chosen && GemsOf(*chosen) >= gems ? chosen : SmallestWithAtLeast(gems);
}

}  // namespace lumaro
