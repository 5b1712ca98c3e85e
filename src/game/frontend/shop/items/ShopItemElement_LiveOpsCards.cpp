#include "game/frontend/shop/items/ShopItemElement_LiveOpsCards.h"

#include "game/frontend/rewards/cases/CardElement.h"
#include "game/text/SwayText.h"
#include "logic/shop/ShopItem.h"
#include "model/config/rewards.h"
#include "model/liveopsbundleconfig.h"

namespace lumaro {

void ShopItemElement_LiveOpsCardsRewardElement::Populate(const config::CardRewardTemplate& reward) {
  if (cardElement && reward.card()) cardElement->Setup(*reward.card());
  if (amountText) amountText->SetLoc(SwayLang::GetTranslator("card-amount").Bind("amount", reward.amount));
}

void ShopItemElement_LiveOpsCards::Populate(const logic::LiveOpsBundleShopItem& liveOpsBundle) {
  const auto* bundle = As<const liveopsbundleconfig::CardsLiveOpsBundleTemplate>(liveOpsBundle.Template.get());
  Owner()->SetActive(bundle != nullptr);
  if (!bundle || !prefabElement) return;
  if (!cards) cards.emplace(engineFactory.get(), prefabElement);
  cards->ResetIndex();
  for (const config::BaseRewardTemplate& reward : bundle->rewards)
    if (const auto* card = As<const config::CardRewardTemplate>(&reward)) cards->GetNext()->Populate(*card);
  cards->HideRemaining();
}

}  // namespace lumaro
