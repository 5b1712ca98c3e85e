#pragma once

namespace lumaro::logic {
class IShopItem;
class ShopSubSystemRoosters;
class ShopSubSystems;
}  // namespace lumaro::logic

namespace lumaro {

class UserRoostersClient;

// Which of the offers beside the shop's table are new to the player.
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
