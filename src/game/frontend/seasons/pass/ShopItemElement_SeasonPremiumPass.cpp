#include "game/frontend/seasons/pass/ShopItemElement_SeasonPremiumPass.h"

#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/frontend/seasons/pass/SeasonRewardHilightElement.h"
#include "game/frontend/seasons/pass/SelectTourPassDialog.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/seasons/SeasonPassContents.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

void ShopItemElement_SeasonPremiumPass::OnInjected() {
  BaseShopItemElement::OnInjected();
  if (getButton) getButton->AddListener({this, [this] { coroutineRunner->StartCoroutine(OnGetButtonPressed()); }});
}

void ShopItemElement_SeasonPremiumPass::Refresh() {
  auto& item = Item<logic::PremiumSeasonPassShopItem>();
  std::vector<logic::RewardTemplateWrapper> rewards = passContents->CollatedRewards();
  std::erase_if(
      rewards, [](const auto& reward) { return As<config::BeatmapRewardTemplate>(reward.FirstReward()) != nullptr; });
  rewards.resize(std::min(rewards.size(), std::size_t(mostRewardsShown)));

  SetTitle(Lang::Tran(item.Booster ? "shop-season-pass-booster" : "shop-season-pass"));
  SetRewards(rewards);
  SetBeatmaps(passContents->Songs());
  SetExpiryTime(item.ExpiryTime());
  SetCost(item.PurchaseDataWrapper());
  if (highlights) highlights->SpawnLines();
  for (const Ref<SeasonElement>& season : seasonPassElements) season->Refresh();
  if (!getButton) return;
  const bool offersChoice = !item.Booster && userSeasons->CanPremiumPassCatchupBoosterBePurchased();
  getButton->Owner()->SetActive(offersChoice);
  const std::string price = StorePriceOf(item.PurchaseDataWrapper());
  if (!price.empty())
    getButton->GetComponent<Face>()->SetText(
        SwayLang::GetTranslator("shop-from-price").Bind("price", price).ToString());
  SetAllBuyButtonsActive(!offersChoice);
}

Task<> ShopItemElement_SeasonPremiumPass::OnGetButtonPressed() {
  const Ref<SelectTourPassDialog> dialog = co_await screenManager->GetScreen<SelectTourPassDialog>();
  if (dialog && dialog->CanEnter()) co_await dialog->Offer();
}

void ShopItemElement_SeasonPremiumPass::OnDetailsDialog(bool isShown) {
  BaseShopItemElement::OnDetailsDialog(isShown);
  for (const Ref<SeasonElement>& season : seasonPassElements) season->PauseCarouselBehaviour(isShown);
}

assets::EngineAsset* ShopItemElement_SeasonPremiumPass::DetailsDialog() const {
  return gameConfig->SeasonSettings->premiumPassShopPreviewDialogAsset();
}

}  // namespace lumaro
