#pragma once
#include "game/frontend/promos/PromoInterstitialDialog.h"
#include "game/frontend/shop/items/ShopItemElement_SeasonPremiumPass.h"

namespace lumaro::logic {
class IVexorAnalytics;
class PremiumSeasonPassShopSystem;
class ShopSystem;
}  // namespace lumaro::logic

namespace lumaro {

class ShopItemElement_Legacy;
struct ShowPopupWithButtonsEvent;

// The season's pass inside the dialog below. It presents a purchase only when ContinuePurchaseCompleteFlow is called.
class DisableInterstitialAdsDialog_ShopItemElement_SeasonPremiumPass final : public ShopItemElement_SeasonPremiumPass {
 public:
  void ContinuePurchaseCompleteFlow() { ShopItemElement_SeasonPremiumPass::ShowResult(purchaseResult); }
  using Authored = Fields<ShopItemElement_SeasonPremiumPass>;

 private:
  void ShowResult(const PurchaseResultV2& result) override;

  PurchaseResultV2 purchaseResult;
};

// The promo that offers the purchases which switch interstitial ads off. A purchase closes the dialog, and a popup
// confirms it. The dialog reports to its opener when the player has read that popup.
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
  bool AddLegacyItem(const config::DisableInterstitialAds_LegacyShopItemTemplate& item);  // false: not for sale now
  bool AddSeasonItem();
  void SetupElement(BaseShopItemElement& element, const Ref<logic::IShopItem>& item);
  void OnPrePurchaseSuccess();
  void OnPurchaseSuccess(const Ref<PassElement>& seasonPassShopItemElement);  // none: an item of the shop's table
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

  Callback<bool> onPurchaseConfirmed;  // the opener's completion, from a purchase on

 public:
  using Self = DisableInterstitialAdsDialog;
  using Authored =
      Fields<PromoInterstitialDialog, &Self::legacyShopItemElementPrefab, &Self::seasonShopItemElementPrefab,
             &Self::shopItemElementsParent, &Self::shopItemListFiller, &Self::confirmationTitleLoc,
             &Self::confirmationDescriptionLoc, &Self::confirmationButtonDescriptionLoc>;
};

}  // namespace lumaro
