#pragma once
#include "logic/profile/RoosterQuery.h"
#include "logic/shop/ShopItem.h"

namespace lumaro::logic {

class UserRoosters;
class VantorTime;

struct ShopSystemItemsUpdatedEvent;

enum class ShopAlertType { NA = 0, Bubble = 1, FullScreen = 2 };

// The badges on items of the shop's table: "new", and "free" until the item is taken.
class LegacyShopSystemRoosters final : public Object {
 public:
  static RoosterQuery GetNewItemId(const config::ShopItemTemplate& row);
  static RoosterQuery GetNewItemClaimableId(const config::ShopItemTemplate& row);
  int GetRoosterCountForNewItems() const;
  int GetRoosterCountForNewItemClaimable() const;

  void Cmd_NewShopItemAdded(const config::ShopItemTemplate& added);
  void Cmd_ShopItemRemoved(const config::ShopItemTemplate& removed);
  void Cmd_UpdateRoosters(const ShopSystemItemsUpdatedEvent& changes);  // removes the badges of removed items
  // Removes the badges of items that no longer exist.
  void Cmd_SanitiseRoosters();

 private:
  Inject<ShopSystem> shop;
  Inject<UserRoosters> roosters;
};

// Stores which of the other offers the player has seen.
class ShopSubSystemRoosters final : public Object {
 public:
  bool HasSeenRooster(const IShopItem& item) const;
  // Shortly before its end, an offer may be shown once more.
  bool HaveSeenAlert(const IShopItem& item, ShopAlertType type) const;
  static std::string GetRoosterStringFor(const IShopItem& item, ShopAlertType type);
  void Cmd_SanitizeRoostersAndAlerts(const std::vector<Ref<IShopItem>>& validItems);

 private:
  Inject<config::ShopSettings> settings;
  Inject<UserRoosters> roosters;
  Inject<VantorTime> time;
};

}  // namespace lumaro::logic
