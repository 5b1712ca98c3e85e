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

// Offers a name change, with the price in the description. In the state "InCooldown" it shows when the next change is
// possible.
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
  Ref<SwayText> description;                // can be null
  std::string descriptionLoc;               // the text contains [cost]
  Ref<SwayText> costText;                   // shows only the price; can be null
  Ref<TimeElement> availableInTimeElement;  // can be null, and so can the next one
  Ref<FlowMultiToggle> state;
  bool inCooldown = false;

 public:
  using Self = PlayerNameChangeShopItemDetailsDialog;
  using Authored = Fields<ShopItemDetailsDialog, &Self::closeButton, &Self::shopItemElement, &Self::description,
                          &Self::descriptionLoc, &Self::costText, &Self::availableInTimeElement, &Self::state>;
};

}  // namespace lumaro
