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
struct ShopItemPurchase;

// Offers the pass of the current season. A shop item element sells it. The dialog closes when the pass has been bought,
// or when the season is over.
class SeasonPurchasePremiumPassDialog : public UIDialog {
 public:
  enum class PurchaseResult { NotPurchased, PremiumPassPurchased, PremiumPassBoosterPurchased };

  // Opens the dialog, and ends when it has closed. `onBought` is called while the store's loading screen still covers
  // the dialog.
  Task<PurchaseResult> Offer(Callback<> onBought = {});

  void OnInjected() override;
  void OnUpdate() override;

 protected:
  virtual void ShowOffers();
  void ListenTo(BaseShopItemElement& element, PurchaseResult whenBought);
  static void ShowItem(BaseShopItemElement& element, const Ref<logic::IShopItem>& item);

 private:
  Task<> CloseAfter(Ref<ShopItemPurchase> purchase, PurchaseResult whenBought);

  Inject<Signal<logic::Season_SeasonChangedEvent>> seasonChanged;
  Inject<logic::PremiumSeasonPassShopSystem> passShop;
  Ref<BaseShopItemElement> tourPassShopItemElement;
  Ref<UIButton> closeButton;

  // Shared, because it is read after the dialog has been destroyed.
  std::shared_ptr<PurchaseResult> result = std::make_shared<PurchaseResult>();
  bool isDone = false;  // true: close as soon as possible
  Callback<> onBoughtAction;

 public:
  using Self = SeasonPurchasePremiumPassDialog;
  using Authored = Fields<UIDialog, &Self::tourPassShopItemElement, &Self::closeButton>;
};

}  // namespace lumaro
