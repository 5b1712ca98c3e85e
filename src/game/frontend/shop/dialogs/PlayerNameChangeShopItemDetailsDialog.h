#pragma once
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"

namespace lumaro::logic {
class PlayerNameChangeSystem;
}

namespace lumaro {

class ShopItemElement_PlayerNameChange;
class SwayText;
class TimeElement;
class VantorGamePayments;

// Offers a name change, with its price in the description. Its state "InCooldown" shows when the next one is possible.
// It stays open after the purchase: the name is typed in front of it.
class PlayerNameChangeShopItemDetailsDialog final : public ShopItemDetailsDialog {
 public:
  void Populate(const Ref<logic::IShopItem>& item, Callback<> onClosed) override;

  void OnInjected() override;
  void OnUpdate() override;

 private:
  void Refresh();
  void ReplaceCostInDescriptionText();

  Inject<logic::PlayerNameChangeSystem> playerNameChangeSystem;
  Inject<VantorGamePayments> gamePayments;

  Ref<UIButton> closeButton;
  Ref<ShopItemElement_PlayerNameChange> shopItemElement;
  Ref<SwayText> description;
  std::string descriptionLoc;  // with the parameter "cost"
  Ref<TimeElement> availableInTimeElement;
  Ref<FlowMultiToggle> state;
  bool inCooldown = false;

 public:
  using Self = PlayerNameChangeShopItemDetailsDialog;
  using Authored = Fields<ShopItemDetailsDialog, &Self::closeButton, &Self::shopItemElement, &Self::description,
                          &Self::descriptionLoc, &Self::availableInTimeElement, &Self::state>;
};

}  // namespace lumaro
