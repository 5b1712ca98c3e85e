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

// A dialog about one item, which can be bought in it. It closes when the item is bought or its time is over, and is
// destroyed then. Its counters move with the bar's.
class ShopItemDialog : public UIDialog {
 public:
  void OnInjected() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 protected:
  void ShowItem(const Ref<logic::IShopItem>& item);

  Ref<BaseShopItemElement> itemElement;
  Ref<logic::IShopItem> shopItem;
  bool closedFromBuying = false;
  void CloseAfterPurchase(bool purchaseSuccess);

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
  bool isDone = false;  // it closes as soon as it can

 public:
  using Self = ShopItemDialog;
  using Authored =
      Fields<UIDialog, &Self::itemElement, &Self::closeButtons, &Self::currencyTotalizers, &Self::dropRateInfoButton>;
};

}  // namespace lumaro
