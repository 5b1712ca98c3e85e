#include "game/frontend/profile/naming/PlayerNameChangeShopItemDetailsDialog.h"

#include "game/frontend/profile/naming/ShopItemElement_PlayerNameChange.h"
#include "game/services/payments/session/VantorGamePayments.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/shop/ShopItem.h"
#include "model/vantor.model/purchases.h"

namespace lumaro {

void PlayerNameChangeShopItemDetailsDialog::OnInjected() {
  ShopItemDetailsDialog::OnInjected();
  CloseAtTap(*this, closeButton);
}

void PlayerNameChangeShopItemDetailsDialog::Populate(const Ref<logic::IShopItem>& item, Callback<> onClosed) {
  ShopItemDetailsDialog::Populate(item, std::move(onClosed));
  shopItemElement->ShowsCostOnButton = false;
  shopItemElement->Populate(item);
  Refresh();
  ReplaceCostInDescriptionText();
}

void PlayerNameChangeShopItemDetailsDialog::OnUpdate() {
  ShopItemDetailsDialog::OnUpdate();
  if (inCooldown != playerNameChangeSystem->IsPlayerNameChangeInCooldown()) Refresh();
}

void PlayerNameChangeShopItemDetailsDialog::Refresh() {
  inCooldown = playerNameChangeSystem->IsPlayerNameChangeInCooldown();
  if (state) state->SetStateActive("InCooldown", inCooldown);
  if (!inCooldown || !availableInTimeElement) return;
  availableInTimeElement->HideExpiringAnimationTime();
  availableInTimeElement->InitialiseWithDebugOffset(playerNameChangeSystem->GetDateTimeOfNextNameChangeAvailable());
}

void PlayerNameChangeShopItemDetailsDialog::ReplaceCostInDescriptionText() {
  const logic::ShopPurchaseDataWrapper purchase = shopItem->PurchaseDataWrapper();
  const std::string price = purchase.IsIAP() ? gamePayments->GetLocalisedPrice(purchase.IAPPurchaseData->id) : "";
  if (description) description->SetLoc(SwayLang::GetTranslator(descriptionLoc).Bind("cost", price));
  if (costText) costText->SetLocalisedText(price);
}

}  // namespace lumaro
