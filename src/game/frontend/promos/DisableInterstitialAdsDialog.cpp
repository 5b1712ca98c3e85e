#include "game/frontend/promos/DisableInterstitialAdsDialog.h"

#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "model/config/ads.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

void DisableInterstitialAdsDialog_ShopItemElement_SeasonPremiumPass::ShowResult(const PurchaseResultV2& result) {
  purchaseResult = result;
  if (!result.PurchaseComplete()) ContinuePurchaseCompleteFlow();
}

// Returns the group with the index from the settings. If the index is invalid, returns the first group.
static const config::DisableInterstitialAds_ShopItemGroup* ItemGroupOf(const config::VideoAdsConfigTemplate* settings) {
  if (!settings || settings->shopItemGroups.empty()) return nullptr;
  const int index = settings->shopItemGroupIndexToUse;
  const bool exists = index >= 0 && index < std::ssize(settings->shopItemGroups);
  return &settings->shopItemGroups[exists ? index : 0];
}

void DisableInterstitialAdsDialog::Enter(Callback<> onTransitionComplete) {
  PromoInterstitialDialog::Enter(std::move(onTransitionComplete));
  SetupShopItems();
}

void DisableInterstitialAdsDialog::SetupShopItems() {
  ClearShopElements();
  int count = 0;
  if (const auto* group = ItemGroupOf(gameConfig->VideoAdsSettings.get())) {
    for (config::DisableInterstitialAds_ShopItemTemplate& item : group->items) {
      if (auto* legacy = As<config::DisableInterstitialAds_LegacyShopItemTemplate>(&item))
        count += AddLegacyItem(*legacy);
      else if (As<config::DisableInterstitialAds_SeasonShopItemTemplate>(&item)) count += AddSeasonItem();
    }
  }
  shopItemListFiller->SetActive(count > 0);
}

void DisableInterstitialAdsDialog::ClearShopElements() {
  for (auto* element :
       shopItemElementsParent->Owner()->GetComponentsInChildren<BaseShopItemElement>(/*includeInactive=*/true))
    Destroy(element->Owner());
}

bool DisableInterstitialAdsDialog::AddLegacyItem(const config::DisableInterstitialAds_LegacyShopItemTemplate& item) {
  logic::LegacyShopItem* shopItem = shopSystem->GetShopItemForTemplate(item.shopItemTemplate());
  if (!shopItem || !buyingHelper->CanPurchaseItem(*shopItem)) return false;
  auto* element = engineFactory->InstantiateFromPrefab(legacyShopItemElementPrefab, shopItemElementsParent);
  element->ShouldShowRewardsTask = false;  // the home screen presents the rewards after the confirmation
  SetupElement(*element, shopItem);
  return true;
}

bool DisableInterstitialAdsDialog::AddSeasonItem() {
  const Ref<logic::IShopItem> pass = premiumSeasonPassShopSystem->GetActiveShopItem();
  if (!pass) return false;
  SetupElement(*engineFactory->InstantiateFromPrefab(seasonShopItemElementPrefab, shopItemElementsParent), pass);
  return true;
}

void DisableInterstitialAdsDialog::SetupElement(BaseShopItemElement& element, const Ref<logic::IShopItem>& item) {
  element.Owner()->SetActive(true);
  element.Populate(item);
  element.TrafficSource = IAPTrafficSource::DisableInterstitialAdsDialog;
  element.OnBuying = {this, [this](const Ref<ShopItemPurchase>& purchase) {
                        purchase->OnBought = {this, &Self::OnBought};
                        RunToTheEnd(Confirm(purchase));
                      }};
}

// The closed dialog is kept until the player has read the confirmation, because its shop elements complete the
// purchase.
void DisableInterstitialAdsDialog::OnBought() {
  onPurchaseConfirmed = TakeCompletion();
  SetDestroyOnTransitionOut(false);
  Close();
}

Task<> DisableInterstitialAdsDialog::Confirm(Ref<ShopItemPurchase> purchase) {
  const PurchaseResultV2 ended = co_await purchase->Ended;
  if (!ended.PurchaseComplete()) co_return;
  Track(DisableAdInterstitialsDialogAction::Purchase);
  const auto finish = [this, pass = As<PassElement>(Ref<BaseShopItemElement>(purchase->Element))] {
    if (pass) pass->ContinuePurchaseCompleteFlow();
    Destroy(Owner());
    // The season pass opens its own screens, so no other popup may follow.
    if (onPurchaseConfirmed) onPurchaseConfirmed(/*continueWithPopupFlow=*/!pass);
  };
  ShowPopupWithButtonsEvent confirmation;
  confirmation.TitleLoc = &SwayLang::GetTranslator(confirmationTitleLoc);
  confirmation.DescriptionLoc = &SwayLang::GetTranslator(confirmationDescriptionLoc);
  confirmation.ButtonA = {
      .Loc = &SwayLang::GetTranslator(confirmationButtonDescriptionLoc),
      .Action = {this, finish},
      .ActionAfterClose = true};
  confirmation.DisableBackButton = true;  // the key would close the popup without running the button's action
  showPopup->Dispatch(confirmation);
}

void DisableInterstitialAdsDialog::CallToAction() {
  Track(DisableAdInterstitialsDialogAction::GoToShop);
  PromoInterstitialDialog::CallToAction();
}

void DisableInterstitialAdsDialog::InterstitialActionComplete(int) { CloseAndReport(/*shouldClose=*/true); }

void DisableInterstitialAdsDialog::OnLaterPressed() {
  Track(DisableAdInterstitialsDialogAction::Close);
  PromoInterstitialDialog::OnLaterPressed();
}

void DisableInterstitialAdsDialog::Track(DisableAdInterstitialsDialogAction action) {
  auto analyticsEvent = New<logic::VexorAnalyticEvent>("dialog.disable_interstitials");
  analyticsEvent->Add("disable_interstitials.action", std::string(EnumName(action)));
  vexorAnalytics->Track(analyticsEvent);
}

}  // namespace lumaro
