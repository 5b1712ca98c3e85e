#include "logic/shop/ShopSubSystems.h"

#include "logic/requirements/Requirements.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

bool ShopSubSystems::IsShopUnlocked() {
  if (!isShopUnlocked) isShopUnlocked = requirements->IsRequirementsMet(settings->shopUnlockedRequirement());
  return isShopUnlocked;
}

std::vector<Ref<IShopItem>> ShopSubSystems::GetShopItems() {
  std::vector<Ref<IShopItem>> items;
  ForEach(&IShopSubSystem::PopulateShopItemsInto, items);
  return items;
}

std::optional<DateTime> ShopSubSystems::GetTimeToRefreshShopItemList() {
  std::optional<DateTime> soonest;
  if (IsShopUnlocked())
    for (IShopSubSystem* system : Systems())
      if (auto change = system->GetTimeToRefreshShopItemList(); change && (!soonest || *change < *soonest))
        soonest = change;
  return soonest;
}

// A full-screen alert comes before all bubbles. If there are several bubbles, the last one counts.
ShopAlertResult ShopSubSystems::FindAlertToShowNow() {
  ShopAlertResult bubble;
  if (IsShopUnlocked())
    for (IShopSubSystem* system : Systems()) {
      ShopAlertResult alert = system->FindAlertToShowNow();
      if (!alert.Exists()) continue;
      if (alert.Type == ShopAlertType::FullScreen) return alert;
      bubble = alert;
    }
  return bubble;
}

bool ShopSubSystems::NeedToUpdateSystems() {
  return AnyOf(Systems(), [](IShopSubSystem* system) { return system->NeedsToUpdateSystem(); });
}

void ShopSubSystems::Cmd_OnSessionStarted() {
  std::vector<Ref<IShopItem>> offers;
  for (IShopSubSystem* system : Systems()) {
    system->Cmd_OnSessionStarted();
    if (IsShopUnlocked()) system->PopulateShopItemsInto(offers);
  }
  roosters->Cmd_SanitizeRoostersAndAlerts(offers);
}

void ShopSubSystems::Cmd_UpdateSystemsIfNecessary() {
  for (IShopSubSystem* system : Systems())
    if (system->NeedsToUpdateSystem()) system->Cmd_UpdateSystem();
}

}  // namespace lumaro::logic
