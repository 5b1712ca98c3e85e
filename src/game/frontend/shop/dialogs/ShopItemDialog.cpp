#include "game/frontend/shop/dialogs/ShopItemDialog.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/shop/buying/ShopItemPurchaseHandlerV2.h"
#include "game/frontend/shop/buying/ShopItemPurchaseMessagePopupsV2.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/commands/ShopCommands.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

void ShopItemDialog::OnInjected() {
  UIDialog::OnInjected();
  SetDestroyOnTransitionOut(true);
  CloseAtTap(*this, closeButtons);
  if (dropRateInfoButton) {
    dropRateInfoButton->Owner()->SetActive(messagePopups->CanShowDropRateInfoDialog());
    dropRateInfoButton->AddListener({this, [this] { messagePopups->ShowGachaBoxDropRateInfoDialog(); }});
  }
  AutoSignalDetach::Add(
      *itemPurchased,
      {this,
       [this](const ShopItemPurchasedEvent& event) {
         if (shopItem && event.UniqueShopId == shopItem->UniqueShopId()) CloseAfterPurchase(event.PurchaseSuccess);
       }},
      *this);
  AutoSignalDetach::Add(
      *buyCompleteEvent,
      {this,
       [this](const logic::BuyShopItemCompleteEvent& event) {
         const auto* item = As<logic::LegacyShopItem>(shopItem);
         if (item && item->GetTemplate() == event.Template.get()) CloseAfterPurchase(/*purchaseSuccess=*/true);
       }},
      *this);
}

void ShopItemDialog::TellWhenBought(Callback<> onBought) {
  if (!itemElement) return;
  itemElement->OnBuying = {this, [onBought](const Ref<ShopItemPurchase>& purchase) { purchase->OnBought = onBought; }};
}

void ShopItemDialog::JoinCurrencyBar() {
  screenManager->RequestScreen<CurrencyHUD>(
      {this, [this](CurrencyHUD* bar) {
         currencyBar = bar;
         for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers)
           if (bar) bar->RegisterTotalizer(counter.get());
       }});
}

void ShopItemDialog::ShowItem(const Ref<logic::IShopItem>& item) {
  if (!shopItem) JoinCurrencyBar();
  shopItem = item;
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers) counter->InitialiseCurrencyValue();
  if (!itemElement) return;
  itemElement->AutoTryShowRooster = false;
  itemElement->Populate(item);
}

void ShopItemDialog::CloseAfterPurchase(bool purchaseSuccess) {
  closedFromBuying = purchaseSuccess;
  isDone = true;
}

bool ShopItemDialog::IsInUse() const {
  return std::ranges::any_of(Owner()->GetComponentsInChildren<BaseShopItemElement>(), &BaseShopItemElement::IsBuying);
}

void ShopItemDialog::OnUpdate() {
  if (!CanClose()) return;
  const std::optional<DateTime> end = shopItem ? shopItem->ExpiryTime() : std::nullopt;
  const bool hasEnded = end && vantorTime->Timestamp() >= *end;
  if (isDone || (hasEnded && !IsInUse())) Close();
}

void ShopItemDialog::OnDestroyed() {
  for (const Ref<CurrencyTotalizerElement>& counter : currencyTotalizers)
    if (currencyBar) currencyBar->UnregisterTotalizer(counter.get());
  UIDialog::OnDestroyed();
}

}  // namespace lumaro
