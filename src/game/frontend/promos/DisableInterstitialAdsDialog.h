#pragma once
#include "game/frontend/promos/PromoInterstitialDialog.h"
#include "game/frontend/seasons/pass/ShopItemElement_SeasonPremiumPass.h"
#include "model/config/shop.fwd.h"

namespace lumaro::logic {
class IVexorAnalytics;
class PremiumSeasonPassShopSystem;
class ShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

class ShopItemElement_Legacy;
struct ShowPopupWithButtonsEvent;

// The season pass in DisableInterstitialAdsDialog. A purchase is presented only when ContinuePurchaseCompleteFlow() is
// called.
class DisableInterstitialAdsDialog_ShopItemElement_SeasonPremiumPass final : public ShopItemElement_SeasonPremiumPass {
 public:
  void ContinuePurchaseCompleteFlow() { ShopItemElement_SeasonPremiumPass::ShowResult(purchaseResult); }
  using Authored = Fields<ShopItemElement_SeasonPremiumPass>;

 private:
  void ShowResult(const PurchaseResultV2& result) override;

  PurchaseResultV2 purchaseResult;
};

// The promo for purchases that switch off interstitial ads. After a purchase the dialog closes, and a popup confirms
// the purchase. The dialog reports to its caller when the player has closed that popup.
class DisableInterstitialAdsDialog final : public PromoInterstitialDialog {
 public:
  enum class DisableAdInterstitialsDialogAction { Purchase, GoToShop, Close };

  void Enter(Callback<> onTransitionComplete = {}) override;

 private:
  using PassElement = DisableInterstitialAdsDialog_ShopItemElement_SeasonPremiumPass;

  void CallToAction() override;
  void InterstitialActionComplete(int result) override;
  void OnLaterPressed() override;

  void SetupShopItems();
  void ClearShopElements();
  // false: the item is not for sale now.
  bool AddLegacyItem(const config::DisableInterstitialAds_LegacyShopItemTemplate& item);
  bool AddSeasonItem();
  void SetupElement(BaseShopItemElement& element, const Ref<logic::IShopItem>& item);
  void OnBought();
  Task<> Confirm(Ref<ShopItemPurchase> purchase);
  void Track(DisableAdInterstitialsDialogAction action);

  Inject<BuyingHelper> buyingHelper;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<logic::IVexorAnalytics> vexorAnalytics;
  Inject<logic::PremiumSeasonPassShopSystem> premiumSeasonPassShopSystem;
  Inject<logic::ShopSystem> shopSystem;

  Ref<ShopItemElement_Legacy> legacyShopItemElementPrefab;
  Ref<PassElement> seasonShopItemElementPrefab;
  Ref<Transform> shopItemElementsParent;
  Ref<SceneObject> shopItemListFiller;  // hidden when nothing is for sale
  std::string confirmationTitleLoc = "disableInterstitialAdsDialog_buyConfirmationTitle";
  std::string confirmationDescriptionLoc = "disableInterstitialAdsDialog_buyConfirmationDescription";
  std::string confirmationButtonDescriptionLoc = "button-ok";

  Callback<bool> onPurchaseConfirmed;  // the caller's callback; set when a purchase begins

 public:
  using Self = DisableInterstitialAdsDialog;
  using Authored =
      Fields<PromoInterstitialDialog, &Self::legacyShopItemElementPrefab, &Self::seasonShopItemElementPrefab,
             &Self::shopItemElementsParent, &Self::shopItemListFiller, &Self::confirmationTitleLoc,
             &Self::confirmationDescriptionLoc, &Self::confirmationButtonDescriptionLoc>;
};

}  // namespace lumaro
