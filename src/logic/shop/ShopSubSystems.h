#pragma once
#include "logic/platform/SystemsInstaller.h"
#include "logic/shop/ShopRoosters.h"

namespace lumaro::logic {

class Requirements;

// The shop offer to which the home screen points.
struct ShopAlertResult {
  ShopAlertType Type = ShopAlertType::NA;
  Ref<IShopItem> ShopItem;
  Ptr<assets::EngineAsset> Prefab;
  bool Exists() const { return Type != ShopAlertType::NA && ShopItem; }
};

// A part of the shop with its own offers, besides the shop's table. Override only the functions that a part needs. Only
// functions with the prefix Cmd_ may change the profile.
class IShopSubSystem {
 public:
  virtual ~IShopSubSystem() = default;
  virtual void Cmd_OnSessionStarted() {}
  virtual void Cmd_OnSongUnlocked(config::BeatmapTemplate& beatmap) {}
  virtual void Cmd_OnIAP(config::ShopItemTemplate& bought) {}
  virtual void Cmd_OnNewVenueReached() {}
  virtual void Cmd_RefreshAfterSongAllocation() {}
  virtual bool NeedsToUpdateSystem() { return false; }  // true if its offers are out of date
  virtual void Cmd_UpdateSystem() {}
  virtual void PopulateShopItemsInto(std::vector<Ref<IShopItem>>& shopItems) = 0;
  virtual std::optional<DateTime> GetTimeToRefreshShopItemList() { return {}; }
  virtual ShopAlertResult FindAlertToShowNow() { return {}; }
};

// Combines all these parts. For new players the shop is locked.
class ShopSubSystems final : public Object {
 public:
  const std::vector<IShopSubSystem*>& Systems() { return installer->GetSystems(*container); }
  bool IsShopUnlocked();  // after it was unlocked, it stays unlocked for this session
  std::vector<Ref<IShopItem>> GetShopItems();
  std::optional<DateTime> GetTimeToRefreshShopItemList();
  ShopAlertResult FindAlertToShowNow();
  bool NeedToUpdateSystems();

  void Cmd_OnSessionStarted();
  void Cmd_OnSongUnlocked(config::BeatmapTemplate& beatmap) { ForEach(&IShopSubSystem::Cmd_OnSongUnlocked, beatmap); }
  void Cmd_OnIAP(config::ShopItemTemplate& bought) { ForEach(&IShopSubSystem::Cmd_OnIAP, bought); }
  void Cmd_OnNewVenueReached() { ForEach(&IShopSubSystem::Cmd_OnNewVenueReached); }
  void Cmd_RefreshAfterSongAllocation() { ForEach(&IShopSubSystem::Cmd_RefreshAfterSongAllocation); }
  void Cmd_UpdateSystemsIfNecessary();

 private:
  template <class... P> void ForEach(void (IShopSubSystem::*operation)(P...), std::type_identity_t<P>... arguments) {
    if (!IsShopUnlocked()) return;
    for (IShopSubSystem* system : Systems()) (system->*operation)(arguments...);
  }

  Inject<DiContainer> container;
  Inject<config::ShopSettings> settings;
  Inject<Requirements> requirements;
  Inject<ShopSubSystemRoosters> roosters;
  Inject<SystemsInstaller<IShopSubSystem>> installer;
  bool isShopUnlocked = false;
};

}  // namespace lumaro::logic
