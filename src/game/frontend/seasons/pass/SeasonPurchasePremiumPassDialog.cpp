#include "game/frontend/seasons/pass/SeasonPurchasePremiumPassDialog.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "logic/shop/offers/SeasonPassShops.h"

namespace lumaro {

void SeasonPurchasePremiumPassDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  AutoSignalDetach::Add(
      *seasonChanged, {this, [this](const logic::Season_SeasonChangedEvent&) { isDone = true; }}, *this);
  ListenTo(*tourPassShopItemElement, PurchaseResult::PremiumPassPurchased);
}

void SeasonPurchasePremiumPassDialog::ListenTo(BaseShopItemElement& element, PurchaseResult whenBought) {
  element.TrafficSource = IAPTrafficSource::Season;
  element.AutoTryShowRooster = false;
  element.OnBuying = {this, [this, whenBought](const Ref<ShopItemPurchase>& purchase) {
                        purchase->OnBought = onBoughtAction;
                        RunToTheEnd(CloseAfter(purchase, whenBought));
                      }};
}

Task<> SeasonPurchasePremiumPassDialog::CloseAfter(Ref<ShopItemPurchase> purchase, PurchaseResult whenBought) {
  const PurchaseResultV2 ended = co_await purchase->Ended;
  if (ended.PurchaseComplete()) *result = whenBought;
  isDone = true;
}

template <class Result>
static Task<Result> ResultOnceClosed(Ref<UIScreen> dialog, std::shared_ptr<Result> result) {
  co_await ShowUntilClosed(dialog);
  co_return *result;
}

Task<SeasonPurchasePremiumPassDialog::PurchaseResult> SeasonPurchasePremiumPassDialog::Offer(Callback<> onBought) {
  onBoughtAction = std::move(onBought);
  *result = PurchaseResult::NotPurchased;
  isDone = false;
  Enter();
  ShowOffers();
  return ResultOnceClosed(this, result);
}

void SeasonPurchasePremiumPassDialog::ShowOffers() {
  ShowItem(*tourPassShopItemElement, passShop->GetActiveShopItem());
}

void SeasonPurchasePremiumPassDialog::ShowItem(BaseShopItemElement& element, const Ref<logic::IShopItem>& item) {
  element.Owner()->SetActive(item != nullptr);
  if (item) element.Populate(item);
}

void SeasonPurchasePremiumPassDialog::OnUpdate() {
  if (isDone && CanClose()) Close();
}

}  // namespace lumaro
