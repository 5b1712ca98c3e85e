#include "game/frontend/shop/dialogs/BuyGemsDialog.h"

#include "game/frontend/shop/buying/BuyingHelper.h"
#include "game/frontend/shop/buying/ShopClientCache.h"
#include "game/frontend/shop/items/ShopItemElement_Legacy.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/shop/ShopItem.h"

namespace lumaro {

void BuyGemsDialog::OnInjected() {
  UIDialog::OnInjected();
  shopItemPrefab->Owner()->SetActive(false);
  CloseAtTap(*this, closeButton);
}

void BuyGemsDialog::Setup(IAPTrafficSource source, int gemAmountRequired, Callbacks owner) {
  callbacks = std::move(owner);
  result = BuyGemsDialogResult::NothingHappened;
  gemsCount->UpdateToLatestValues();
  gemsRequiredLabel->Owner()->SetActive(gemAmountRequired > 0);
  gemsRequiredLabel->SetLoc(SwayLang::GetTranslator(gemAmountRequiredStringId).Bind("gems", gemAmountRequired));

  for (const Ref<ShopItemElement_Legacy>& element : std::exchange(shopItemElements, {})) Destroy(element->Owner());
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
    element->BuyButton_BeforeClickedCallback = {this, &BuyGemsDialog::OnBuyButtonPressed};
    auto onEnded = [this, element](PurchaseResultV2 ended) {
      RunToTheEnd(ContinueAfterPurchase(element, ended.PurchaseComplete()));
    };
    element->OnPurchaseEnded.Add({this, onEnded});
    shopItemElements.push_back(element);
  }
}

void BuyGemsDialog::OnBuyButtonPressed(BaseShopItemElement*) {
  if (callbacks.onBuyButtonPressedAction) callbacks.onBuyButtonPressedAction();
  purchaseLock = InteractionLock(*eventBus, "RhythmGameContinuePurchase");
}

Task<> BuyGemsDialog::ContinueAfterPurchase(Ref<ShopItemElement_Legacy> bought, bool wasBought) {
  InteractionLock lock = std::move(purchaseLock);
  if (wasBought) result = BuyGemsDialogResult::GemsBought;
  auto count = [this](int amount) { gemsCount->SetNewValue(amount, CurrencyTotaliserSource::FromAnimation); };
  co_await buyingHelper->AnimateAndConsumeCurrencyTransactions(
      bought->CurrencySourceTransform(), gemsCount->IconTransform(), {this, count});
  if (callbacks.onContinueAfterPurchaseAction) callbacks.onContinueAfterPurchaseAction();
  lock.End();
  if (CanClose()) Close();
}

}  // namespace lumaro
