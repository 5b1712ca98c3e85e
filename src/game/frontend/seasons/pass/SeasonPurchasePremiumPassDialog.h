#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class IShopItem;
class PremiumSeasonPassShopSystem;
struct Season_SeasonChangedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class BaseShopItemElement;
class UIButton;

// Offers the pass of the season that runs. The shop's element sells it; this closes when it is bought, or the season is
// over.
class SeasonPurchasePremiumPassDialog : public UIDialog {
 public:
  enum class PurchaseResult { NotPurchased, PremiumPassPurchased, PremiumPassBoosterPurchased };

  Task<PurchaseResult> Offer();  // enters, and ends when it has closed

  void OnInjected() override;
  void OnUpdate() override;

 protected:
  virtual void ShowOffers();
  void ListenTo(BaseShopItemElement& element, PurchaseResult whenBought);
  static void ShowItem(BaseShopItemElement& element, const Ref<logic::IShopItem>& item);

 private:
  Inject<Signal<logic::Season_SeasonChangedEvent>> seasonChanged;
  Inject<logic::PremiumSeasonPassShopSystem> passShop;
  Ref<BaseShopItemElement> tourPassShopItemElement;
  Ref<UIButton> closeButton;

  std::shared_ptr<PurchaseResult> result = std::make_shared<PurchaseResult>();  // read after the dialog has gone
  bool isDone = false;                                                          // it closes as soon as it can

 public:
  using Self = SeasonPurchasePremiumPassDialog;
  using Authored = Fields<UIDialog, &Self::tourPassShopItemElement, &Self::closeButton>;
};

}  // namespace lumaro
