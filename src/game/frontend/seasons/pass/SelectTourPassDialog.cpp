#include "game/frontend/seasons/pass/SelectTourPassDialog.h"

#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "logic/requirements/SharedChain.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "model/config/game.h"
#include "model/config/milestones.h"
#include "model/config/requirements.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro {

// Returns the last level at which the requirement is met. Levels start with 1. Returns 0 if the requirement does not
// mention a level.
static int LastLevelOf(const config::RequirementTemplate* requirement) {
  int level = 0;
  for (const config::RequirementTemplate* each : logic::SharedChain(requirement)) {
    for (const config::RequirementItem& item : each->requirements) {
      const auto* season = As<const config::RequireSeasonState>(&item);
      if (season && season->levelIndexComparison == config::ComparisonOperator::LessThanOrEqual)
        level = season->levelIndex + 1;
      if (season && season->levelIndexComparison == config::ComparisonOperator::LessThan) level = season->levelIndex;
    }
  }
  return level;
}

void SelectTourPassDialog::OnInjected() {
  SeasonPurchasePremiumPassDialog::OnInjected();
  ListenTo(*tourPassBoosterShopItemElement, PurchaseResult::PremiumPassBoosterPurchased);
}

void SelectTourPassDialog::ShowOffers() {
  SeasonPurchasePremiumPassDialog::ShowOffers();
  const Ref<logic::PremiumSeasonPassShopItem> item = boosterShop->GetActiveBoosterShopItem();
  ShowItem(*tourPassBoosterShopItemElement, item);
  if (const auto* levels = item ? item->Booster->seasonLevelReward.get() : nullptr)
    tourPassBoosterAmountText->SetLoc(
        SwayLang::GetTranslator("selectTourPass-levelsUnlockedLabel").Bind("Amount", levels->NumLevels));

  const int level = LastLevelOf(gameConfig->TourPassBoosterSettings->showRequirement.get());
  seasonLevelRequirementDescText->Owner()->SetActive(level != 0);
  seasonLevelRequirementDescText->SetLoc(
      SwayLang::GetTranslator("selectTourPass-premiumPlusLevelRequirementLabel").Bind("Level", level));
}

}  // namespace lumaro
