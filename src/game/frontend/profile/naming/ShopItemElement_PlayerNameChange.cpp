#include "game/frontend/profile/naming/ShopItemElement_PlayerNameChange.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/profile/naming/PlayerNameChangeScreenController.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/shop/ShopItem.h"

namespace lumaro {

void ShopItemElement_PlayerNameChange::OnInjected() {
  BaseShopItemElement::OnInjected();
  AutoSignalDetach::Add(
      *playerNameChangedEvent, {this, [this](logic::PlayerNameChangedEvent) { RefreshUnlessBuying(); }}, *this);
}

void ShopItemElement_PlayerNameChange::OnUpdate() {
  if (BaseShopItem() && inCooldown && !playerNameChangeSystem->IsPlayerNameChangeInCooldown()) Refresh();
}

void ShopItemElement_PlayerNameChange::Refresh() {
  const bool hasCurrency = playerNameChangeSystem->HasNameChangeCurrency();
  inCooldown = playerNameChangeSystem->IsPlayerNameChangeInCooldown();
  SetState("currencyOwned", hasCurrency);
  SetState("InCooldown", inCooldown);
  SetPurchasesLimits(/*maxPurchaseTimes=*/-1, /*purchasedTimes=*/0);
  SetAvailableInTime();
  SetPendingState(BaseShopItem()->PurchaseDataWrapper());
  if (!ShowsCostOnButton) return SetBuyButtonsInteractable(!inCooldown);
  if (hasCurrency) SetCost(/*cost=*/nullptr);
  else SetCost(BaseShopItem()->PurchaseDataWrapper());
  if (inCooldown) SetBuyButtonsInteractable(false);
}

void ShopItemElement_PlayerNameChange::SetAvailableInTime() {
  if (!availableInTimeElement) return;
  availableInTimeElement->Owner()->SetActive(inCooldown);
  if (!inCooldown) return;
  availableInTimeElement->HideExpiringAnimationTime();
  availableInTimeElement->InitialiseWithDebugOffset(playerNameChangeSystem->GetDateTimeOfNextNameChangeAvailable());
}

void ShopItemElement_PlayerNameChange::StartBuying() {
  if (!playerNameChangeSystem->HasNameChangeCurrency()) return BaseShopItemElement::StartBuying();
  if (playerNameChangeScreenController)
    coroutineRunner->StartCoroutine(playerNameChangeScreenController->ShowCoroutine(
        /*transactionStep=*/nullptr, {this, &ShopItemElement_PlayerNameChange::Refresh}));
}

}  // namespace lumaro
