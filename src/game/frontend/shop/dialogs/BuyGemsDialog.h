#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class BuyingHelper;
class CurrencyTotalizerElement;
class ShopClientCache;
class ShopItemElement_Legacy;
class SwayText;
struct ShopItemPurchase;
class UIButton;

// Offers gem packs to a player with too few gems. The smallest sufficient pack is highlighted. After a purchase the
// gems fly into the counter, and the dialog closes. Use BuyingHelper to open it: during a song it opens this class, and
// in the menus BuyGemsFrontendDialog.
class BuyGemsDialog : public UIDialog {
 public:
  enum class BuyGemsDialogResult { NothingHappened, GemsBought };
  struct Callbacks {
    Callback<> onBuyButtonPressedAction{};
    Callback<> onContinueAfterPurchaseAction{};  // called after every attempt to buy
  };

  void Setup(IAPTrafficSource source, int gemAmountRequired, Callbacks owner);
  BuyGemsDialogResult Result() const { return result; }
  std::string AnalayticsTrackingName() const override { return "Buy_More_Gems"; }
  void OnInjected() override;

 private:
  Task<> CloseAfter(Ref<ShopItemPurchase> purchase);

  Inject<BuyingHelper> buyingHelper;
  Inject<ShopClientCache> shopClientCache;
  Inject<logic::UserCurrencies> currencies;

  Ref<UIButton> closeButton;
  // These can be null.
  Ref<ShopItemElement_Legacy> shopItemPrefab;
  Ref<CurrencyTotalizerElement> gemsCount;
  Ref<SwayText> gemsRequiredLabel;

  std::string gemAmountRequiredStringId;  // the text contains [gems]

  std::vector<Ref<ShopItemElement_Legacy>> shopItemElements;
  Callbacks callbacks;
  BuyGemsDialogResult result = BuyGemsDialogResult::NothingHappened;

 public:
  using Self = BuyGemsDialog;
  using Authored = Fields<UIDialog, &Self::closeButton, &Self::shopItemPrefab, &Self::gemsCount,
                          &Self::gemsRequiredLabel, &Self::gemAmountRequiredStringId>;
};

}  // namespace lumaro
