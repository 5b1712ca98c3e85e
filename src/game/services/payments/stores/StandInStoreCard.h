#pragma once
#include "game/services/payments/Products.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class InteractionLocker;
class SwayText;
class UIButton;

// Stands in for the page on which a phone's store asks the player to pay. It shows the product and its price, and says
// that nothing is charged. The product's name is the text "store-product-" with its SKU. Template:
// Managed/shop/StandInStoreCard.
class StandInStoreCard final : public UIDialog {
 public:
  static void UseForAllPurchases();  // without this call, the simulated store sells at once

  std::string AnalayticsTrackingName() const override { return {}; }  // the store is no page of the game
  BackKey OnBackKey() override { return BackKey::Stays; }             // OnUpdate reads the key
  void OnInjected() override;
  void OnUpdate() override;

 private:
  static Task<bool> Ask(payments::SkuDetails product);  // returns whether the player buys

  Inject<InteractionLocker> interactionLocker;
  Ref<SwayText> productLabel, priceLabel;
  Ref<UIButton> buyButton, cancelButton;
  bool hasAgreed = false;

 public:
  using Authored = Fields<UIDialog, &StandInStoreCard::productLabel, &StandInStoreCard::priceLabel,
                          &StandInStoreCard::buyButton, &StandInStoreCard::cancelButton>;
};

}  // namespace lumaro
