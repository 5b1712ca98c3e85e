#include "game/frontend/shop/ShopSubSystemsFrontEnd.h"

#include "core/collections/ListQueries.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "logic/profile/UserRoosters.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/ShopRoosters.h"
#include "logic/shop/ShopSubSystems.h"

namespace lumaro {

bool ShopSubSystemsFrontEnd::ShouldShowRooster(const logic::IShopItem& shopItem) const {
  return shopItem.RoosteringEnabled() && !shopAlertsHistory->HasSeenRooster(shopItem);
}

void ShopSubSystemsFrontEnd::MarkSeenRooster(const logic::IShopItem& shopItem) {
  if (ShouldShowRooster(shopItem))
    userRoosters->Add({logic::UserRoosters::Shop_Rooster_Prefix + shopItem.UniqueShopId(), /*openEnded=*/false});
}

int ShopSubSystemsFrontEnd::GetShopTabRoosterCount() const {
  return NumberOf(
      shopSubSystems->GetShopItems(), [this](const Ref<logic::IShopItem>& item) { return ShouldShowRooster(*item); });
}

}  // namespace lumaro
