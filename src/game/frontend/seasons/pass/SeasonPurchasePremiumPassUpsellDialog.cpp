#include "game/frontend/seasons/pass/SeasonPurchasePremiumPassUpsellDialog.h"

#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/rewardinfo/elements/RewardWithButtonElement.h"
#include "game/frontend/seasons/SeasonBoxDetailsDialog.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/frontend/seasons/panel/Season_PremiumPassElement.h"
#include "game/frontend/seasons/pass/SelectTourPassDialog.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/seasons/SeasonPassContents.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/ShopItem.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "model/config/rewards.h"

namespace lumaro {

void SeasonPurchasePremiumPassUpsellDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  getButton->AddListener({this, [this] { RunToTheEnd(SelectTourPass()); }});
  tourPassShopItemElement->TrafficSource = IAPTrafficSource::Season_Upsell;
  tourPassShopItemElement->AutoTryShowRooster = false;
  tourPassShopItemElement->OnDetailsDialogShown.Add(this, &Self::PauseCarousel);
  tourPassShopItemElement->OnBuying = {
      this, [this](const Ref<ShopItemPurchase>& purchase) { RunToTheEnd(CloseAfter(purchase)); }};
}

Task<> SeasonPurchasePremiumPassUpsellDialog::CloseAfter(Ref<ShopItemPurchase> purchase) {
  const PurchaseResultV2 ended = co_await purchase->Ended;
  if (ended.PurchaseComplete()) CloseIfOpen();
}

Task<> SeasonPurchasePremiumPassUpsellDialog::TransitionIn() {
  Refresh();
  return UIDialog::TransitionIn();
}

void SeasonPurchasePremiumPassUpsellDialog::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  if (passShop->GetActiveShopItem()) return;
  Logger::Warn(
      "SeasonPurchasePremiumPassUpsellDialog was shown without any season premium shop item available to buy. we have force closed the dialog.");
  Close();
}

void SeasonPurchasePremiumPassUpsellDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  playSongScreenController->PlayCurrentSong();
}

void SeasonPurchasePremiumPassUpsellDialog::CloseIfOpen() {
  if (CanClose()) Close();
}

void SeasonPurchasePremiumPassUpsellDialog::Refresh() {
  const Ref<logic::IShopItem> item = passShop->GetActiveShopItem();
  const bool offersChoice = userSeasons->CanPremiumPassCatchupBoosterBePurchased();
  if (item) tourPassShopItemElement->Populate(item);
  getButton->Owner()->SetActive(item && offersChoice);
  if (item) getButton->GetComponent<Face>()->SetText(seasonsFrontEnd->TextOfPassOffer(*item));
  buyButton->SetActive(item && !offersChoice);
  seasonPremiumPassElement->Setup(userSeasons->ActiveSeason());
  ShowRewards();
}

void SeasonPurchasePremiumPassUpsellDialog::ShowRewards() {
  std::vector<logic::RewardTemplateWrapper> reached;
  std::vector<logic::RewardTemplateWrapper> future;
  for (const logic::SeasonPassContents::LevelReward& each : passContents->Rewards())
    logic::AddToWrappers(
        each.Reward.get(), each.LevelIndex <= userSeasons->LevelIndex() ? reached : future, /*collate=*/true);
  for (const Ref<SceneObject>& old : std::exchange(spawnedObjects, {})) Destroy(old);
  Spawn(reached, reachedRewardsHolder, hasReachedRewardGOs);
  Spawn(future, futureRewardsHolder, hasFutureRewardGOs);
}

void SeasonPurchasePremiumPassUpsellDialog::Spawn(
    const std::vector<logic::RewardTemplateWrapper>& rewards, const Ref<Transform>& holder,
    const std::vector<Ref<SceneObject>>& shownWithRewards) {
  for (const Ref<SceneObject>& object : shownWithRewards) object->SetActive(!rewards.empty());
  for (const logic::RewardTemplateWrapper& reward : rewards) {
    RewardWithButtonElement* element = engineFactory->InstantiateFromPrefab(rewardElementPrefab, holder);
    element->Owner()->SetActive(true);
    element->Setup(reward);
    element->Button()->SetInteractable(As<config::SeasonSongRewardTemplate>(reward.FirstReward()) != nullptr);
    element->Button()->AddListener({this, &Self::ShowSeasonBox});
    spawnedObjects.push_back(element->Owner());
  }
}

void SeasonPurchasePremiumPassUpsellDialog::ShowSeasonBox() {
  screenManager->RequestScreen<SeasonBoxDetailsDialog>(
      {this, [this](SeasonBoxDetailsDialog* dialog) {
         if (!dialog) return;
         const SeasonElement* panel = seasonPremiumPassElement->SeasonElement();
         dialog->SetSongCarousel(panel ? panel->SongCarousel() : nullptr);
         dialog->Enter();
       }});
}

void SeasonPurchasePremiumPassUpsellDialog::PauseCarousel(bool pause) {
  if (SeasonElement* panel = seasonPremiumPassElement->SeasonElement()) panel->PauseCarouselBehaviour(pause);
}

Task<> SeasonPurchasePremiumPassUpsellDialog::SelectTourPass() {
  const Ref<SelectTourPassDialog> dialog = co_await screenManager->GetScreen<SelectTourPassDialog>();
  if (!dialog) co_return;
  const bool wasBought = co_await dialog->Offer() != SelectTourPassDialog::PurchaseResult::NotPurchased;
  TrackAppView(wasBought ? "PlaySongScreen" : "SeasonPurchasePremiumPassUpsellDialog");
  if (wasBought) CloseIfOpen();
}

}  // namespace lumaro
