#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro::logic {
class IShopItem;
class VantorTime;
struct BuyShopItemCompleteEvent;
}  // namespace lumaro::logic

namespace lumaro {

class BaseShopItemElement;
class CurrencyHUD;
class CurrencyTotalizerElement;
class ShopItemPurchaseMessagePopupsV2;
class UIButton;
struct ShopItemPurchasedEvent;

// Base class of dialogs that sell one item. The dialog closes when the item has been bought or has expired, and is then
// destroyed. If the item expires while the player is buying it, the dialog stays open until the purchase has ended. Its
// counters are connected to the currency bar.
class ShopItemDialog : public UIDialog {
 public:
  void OnInjected() override;
  void OnUpdate() override;
  void OnDestroyed() override;
  // `onBought` is called while the payment's loading screen still covers the menus.
  void TellWhenBought(Callback<> onBought);

 protected:
  void ShowItem(const Ref<logic::IShopItem>& item);

  Ref<BaseShopItemElement> itemElement;
  Ref<logic::IShopItem> shopItem;
  bool closedFromBuying = false;
  void CloseAfterPurchase(bool purchaseSuccess);
  virtual bool IsInUse() const;  // true: the dialog stays open although its item has expired

  Inject<logic::VantorTime> vantorTime;

 private:
  void JoinCurrencyBar();

  Inject<ShopItemPurchaseMessagePopupsV2> messagePopups;
  Inject<Signal<ShopItemPurchasedEvent>> itemPurchased;
  Inject<Signal<logic::BuyShopItemCompleteEvent>> buyCompleteEvent;

  std::vector<Ref<UIButton>> closeButtons;
  std::vector<Ref<CurrencyTotalizerElement>> currencyTotalizers;
  Ref<UIButton> dropRateInfoButton;
  Ref<CurrencyHUD> currencyBar;
  bool isDone = false;  // true: close as soon as possible

 public:
  using Self = ShopItemDialog;
  using Authored =
      Fields<UIDialog, &Self::itemElement, &Self::closeButtons, &Self::currencyTotalizers, &Self::dropRateInfoButton>;
};

}  // namespace lumaro
