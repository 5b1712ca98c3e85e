#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class BaseShopItemElement;
class BuyingHelper;
class CurrencyTotalizerElement;
class ShopClientCache;
class ShopItemElement_Legacy;
class SwayText;
class UIButton;

// Offers gems where the player lacks them, in the menus and in a song. The smallest pack that is enough is lit. After a
// purchase they fly into its counter, and it closes. BuyingHelper opens it.
class BuyGemsDialog final : public UIDialog {
 public:
  enum class BuyGemsDialogResult { NothingHappened, GemsBought };
  struct Callbacks {
    Callback<> onBuyButtonPressedAction{};
    Callback<> onContinueAfterPurchaseAction{};  // however the attempt has ended
  };

  void Setup(IAPTrafficSource source, int gemAmountRequired, Callbacks owner);
  BuyGemsDialogResult Result() const { return result; }
  std::string AnalayticsTrackingName() const override { return "Buy_More_Gems"; }
  void OnInjected() override;

 private:
  void OnBuyButtonPressed(BaseShopItemElement*);
  Task<> ContinueAfterPurchase(Ref<ShopItemElement_Legacy> bought, bool wasBought);

  Inject<BuyingHelper> buyingHelper;
  Inject<ShopClientCache> shopClientCache;

  Ref<UIButton> closeButton;
  Ref<ShopItemElement_Legacy> shopItemPrefab;
  Ref<CurrencyTotalizerElement> gemsCount;
  Ref<SwayText> gemsRequiredLabel;
  std::string gemAmountRequiredStringId;  // with [gems]

  std::vector<Ref<ShopItemElement_Legacy>> shopItemElements;
  Callbacks callbacks;
  InteractionLock purchaseLock;
  BuyGemsDialogResult result = BuyGemsDialogResult::NothingHappened;

 public:
  using Self = BuyGemsDialog;
  using Authored = Fields<UIDialog, &Self::closeButton, &Self::shopItemPrefab, &Self::gemsCount,
                          &Self::gemsRequiredLabel, &Self::gemAmountRequiredStringId>;
};

}  // namespace lumaro
