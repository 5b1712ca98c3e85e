#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"

namespace lumaro::logic {
class PlayerNameChangeSystem;
struct PlayerNameChangedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class PlayerNameChangeScreenController;

// Sells a name change. A player who already has one can use it here without paying. States: "currencyOwned", and
// "InCooldown" while the last change was too recent.
class ShopItemElement_PlayerNameChange final : public BaseShopItemElement {
 public:
  bool ShowsCostOnButton = true;  // false for dialogs that show the price in their own text

  void OnInjected() override;
  void OnUpdate() override;

 private:
  void Refresh() override;
  void StartBuying() override;
  void SetAvailableInTime();

  Inject<PlayerNameChangeScreenController> playerNameChangeScreenController{optional};  // null during a song
  Inject<logic::PlayerNameChangeSystem> playerNameChangeSystem;
  Inject<Signal<logic::PlayerNameChangedEvent>> playerNameChangedEvent;

  Ref<TimeElement> availableInTimeElement;
  bool inCooldown = true;

 public:
  using Authored = Fields<BaseShopItemElement, &ShopItemElement_PlayerNameChange::availableInTimeElement>;
};

}  // namespace lumaro
