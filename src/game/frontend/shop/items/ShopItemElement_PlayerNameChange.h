#pragma once
#include "game/frontend/shop/items/BaseShopItemElement.h"

namespace lumaro::logic {
class PlayerNameChangeSystem;
struct PlayerNameChangedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class FlyingCurrencies;
class PlayerNameChangeScreenController;

// Sells a name change. A player who has one already changes the name from here, for free.
// Its states: "currencyOwned", and "InCooldown" while the last change is too recent to buy another one.
class ShopItemElement_PlayerNameChange final : public BaseShopItemElement {
 public:
  using BaseShopItemElement::Populate;
  // For a dialog that says the price in its own words, and wants to hear when the purchase has been shown.
  void Populate(const Ref<logic::IShopItem>& shopItem, bool setButtonCost, Callback<> onPurchasedCallback);

  void OnInjected() override;
  void OnUpdate() override;

 private:
  void Refresh() override;
  void StartBuying() override;
  void ShowResult(const PurchaseResultV2& result) override;
  void SetAvailableInTime();
  Task<> ShowRewards();

  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<PlayerNameChangeScreenController> playerNameChangeScreenController{optional};  // not in a song
  Inject<logic::PlayerNameChangeSystem> playerNameChangeSystem;
  Inject<Signal<logic::PlayerNameChangedEvent>> playerNameChangedEvent;

  Ref<TimeElement> availableInTimeElement;
  Callback<> onPurchased;
  bool setButtonCost = true;
  bool inCooldown = true;

 public:
  using Authored = Fields<BaseShopItemElement, &ShopItemElement_PlayerNameChange::availableInTimeElement>;
};

}  // namespace lumaro
