#pragma once

namespace lumaro::logic {
class IShopItem;
class ShopSubSystemRoosters;
class ShopSubSystems;
}  // namespace lumaro::logic

namespace lumaro {

class UserRoostersClient;

// Knows which offers the player has not seen yet. Offers are items outside the shop's own table.
class ShopSubSystemsFrontEnd final : public Object {
 public:
  bool ShouldShowRooster(const logic::IShopItem& shopItem) const;
  void MarkSeenRooster(const logic::IShopItem& shopItem);
  int GetShopTabRoosterCount() const;

 private:
  Inject<UserRoostersClient> userRoosters;
  Inject<logic::ShopSubSystemRoosters> shopAlertsHistory;
  Inject<logic::ShopSubSystems> shopSubSystems;
};

}  // namespace lumaro
