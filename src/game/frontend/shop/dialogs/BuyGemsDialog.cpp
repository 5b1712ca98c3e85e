#include "game/frontend/shop/dialogs/BuyGemsDialog.h"

#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/ShopClientCache.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/shop/ShopItem.h"

namespace lumaro {

void BuyGemsDialog::OnInjected() {
  UIDialog::OnInjected();
  if (shopItemPrefab) shopItemPrefab->Owner()->SetActive(false);
  CloseAtTap(*this, closeButton);
}

void BuyGemsDialog::Setup(IAPTrafficSource source, int gemAmountRequired, Callbacks owner) {
  callbacks = std::move(owner);
  result = BuyGemsDialogResult::NothingHappened;
  if (gemsCount) gemsCount->UpdateToLatestValues();
  if (gemsRequiredLabel) {
    gemsRequiredLabel->Owner()->SetActive(gemAmountRequired > 0);
    gemsRequiredLabel->SetLoc(SwayLang::GetTranslator(gemAmountRequiredStringId).Bind("gems", gemAmountRequired));
  }

  for (const Ref<ShopItemElement_Legacy>& element : std::exchange(shopItemElements, {})) Destroy(element->Owner());
  if (!shopItemPrefab) return;
  const std::vector<Ref<logic::LegacyShopItem>> packs = shopClientCache->GemProviders();
  const Ref<logic::LegacyShopItem> enough = shopClientCache->SmallestWithAtLeast(gemAmountRequired);
  for (const Ref<logic::LegacyShopItem>& pack : packs) {
    const Ref<ShopItemElement_Legacy> element =
        engineFactory->InstantiateFromPrefab(shopItemPrefab, shopItemPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->TrafficSource = source;
    element->ShouldShowRewardsTask = false;
    element->Populate(pack);
    element->SetHighlighted(pack == (enough ? enough : packs.back()));
    element->OnBuying = {this, [this](const Ref<ShopItemPurchase>& purchase) { RunToTheEnd(CloseAfter(purchase)); }};
    shopItemElements.push_back(element);
  }
}

Task<> BuyGemsDialog::CloseAfter(Ref<ShopItemPurchase> purchase) {
  if (callbacks.onBuyButtonPressedAction) callbacks.onBuyButtonPressedAction();
  InteractionLock lock(*eventBus, "BuyGemsDialog");
  const PurchaseResultV2 ended = co_await purchase->Ended;
  if (!purchase->Element) co_return;  // the dialog has closed meanwhile
  if (ended.PurchaseComplete()) result = BuyGemsDialogResult::GemsBought;
  auto count = [this](int amount) {
    if (gemsCount) gemsCount->SetNewValue(amount, CurrencyTotaliserSource::FromAnimation);
  };
  co_await buyingHelper->AnimateAndConsumeCurrencyTransactions(
      currencies->HardCurrencyDefinition(), purchase->Element->CurrencySourceTransform(),
      gemsCount ? gemsCount->IconTransform() : nullptr, {this, count});
  if (callbacks.onContinueAfterPurchaseAction) callbacks.onContinueAfterPurchaseAction();
  lock.End();
  if (CanClose()) Close();
}

}  // namespace lumaro
