#pragma once
#include "game/frontend/navigation/CustomisationsScreenTab.h"
#include "game/frontend/navigation/SocialTab.h"

namespace lumaro {

namespace logic {
class LegacyShopItem;
}

enum class PlaySongScreen_TransitionInType { Normal, ForceShowRewards, TriggerNothing };

// What the player sees first in a tab. Each tab reads only what concerns it.
struct MenuTabRequest {
  PlaySongScreen_TransitionInType Home = PlaySongScreen_TransitionInType::Normal;
  Ref<logic::LegacyShopItem> ShopItem{};  // null: the top of the shop
  bool ShowEventRewards = false;          // true: the events tab may offer bonus cards for an ad
  SocialTab Social = SocialTab::None;     // None: the tab that was used last
  std::optional<CustomisationsScreenTab> Customisations{};
};

// A tab of the menus. Its controller derives from this class, and adds itself to MainMenuController.
class MenuTab : public Object {
 public:
  virtual Task<> ShowCoroutine(MenuTabRequest request) = 0;
  virtual Task<> ShowAgain(MenuTabRequest) { return {}; }  // the tab is already open
  virtual void Shutdown() = 0;
  bool Active() const { return active; }

 protected:
  bool active = false;
};

}  // namespace lumaro
