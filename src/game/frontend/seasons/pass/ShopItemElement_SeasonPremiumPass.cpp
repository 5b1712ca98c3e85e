#include "game/frontend/seasons/pass/ShopItemElement_SeasonPremiumPass.h"

#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/frontend/seasons/panel/Season_PremiumPassElement.h"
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
  if (seasonPremiumPassElement) seasonPremiumPassElement->OnLoaded = {this, &Self::PassAudioFocusToBanner};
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
  if (seasonPremiumPassElement) seasonPremiumPassElement->Setup(userSeasons->ActiveSeason());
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
  if (SeasonElement* banner = Banner()) banner->PauseCarouselBehaviour(isShown);
}

SeasonElement* ShopItemElement_SeasonPremiumPass::Banner() const {
  return seasonPremiumPassElement ? seasonPremiumPassElement->SeasonElement() : nullptr;
}

// The shop asks only once, when the banner may still be loading.
bool ShopItemElement_SeasonPremiumPass::TestRequiresAudioFocus() const {
  const logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason();
  return BaseShopItemElement::TestRequiresAudioFocus() ||
         (seasonPremiumPassElement && season && !season->beatmaps_id.empty());
}

void ShopItemElement_SeasonPremiumPass::HandleAudioFocusStart() {
  BaseShopItemElement::HandleAudioFocusStart();
  hasAudioFocus = true;
  PassAudioFocusToBanner();
}

void ShopItemElement_SeasonPremiumPass::HandleAudioFocusEnd() {
  BaseShopItemElement::HandleAudioFocusEnd();
  hasAudioFocus = false;
  PassAudioFocusToBanner();
}

void ShopItemElement_SeasonPremiumPass::PassAudioFocusToBanner() {
  SeasonElement* banner = Banner();
  if (!banner) return;
  if (hasAudioFocus) banner->HandleAudioFocusStart();
  else banner->HandleAudioFocusEnd();
}

assets::EngineAsset* ShopItemElement_SeasonPremiumPass::DetailsDialog() const {
  return gameConfig->SeasonSettings->premiumPassShopPreviewDialogAsset();
}

}  // namespace lumaro
