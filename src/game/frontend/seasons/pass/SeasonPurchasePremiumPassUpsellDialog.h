#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "logic/rewards/RewardTemplateExtensions.h"

namespace lumaro::logic {
class PremiumSeasonPassShopSystem;
class SeasonPassContents;
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class BaseShopItemElement;
class PlaySongScreenController;
class RewardWithButtonElement;
class Season_PremiumPassElement;
class SeasonsFrontEnd;
class UIButton;
struct ShopItemPurchase;

// Shows what the season pass would give: the rewards of the levels that the player has reached, and of higher levels. A
// tutorial action opens it. If no pass is for sale, it closes itself.
class SeasonPurchasePremiumPassUpsellDialog final : public UIDialog {
 public:
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  void OnTransitionOutComplete() override;

 private:
  void Refresh();
  void ShowRewards();
  void Spawn(const std::vector<logic::RewardTemplateWrapper>& rewards, const Ref<Transform>& holder,
             const std::vector<Ref<SceneObject>>& shownWithRewards);
  void ShowSeasonBox();
  void PauseCarousel(bool pause);
  void CloseIfOpen();
  Task<> CloseAfter(Ref<ShopItemPurchase> purchase);
  Task<> SelectTourPass();

  Inject<PlaySongScreenController> playSongScreenController;
  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<logic::PremiumSeasonPassShopSystem> passShop;
  Inject<logic::SeasonPassContents> passContents;
  Inject<logic::UserSeasons> userSeasons;

  Ref<Season_PremiumPassElement> seasonPremiumPassElement;
  Ref<BaseShopItemElement> tourPassShopItemElement;
  Ref<RewardWithButtonElement> rewardElementPrefab;
  Ref<Transform> reachedRewardsHolder, futureRewardsHolder;
  std::vector<Ref<SceneObject>> hasReachedRewardGOs, hasFutureRewardGOs;
  Ref<SceneObject> buyButton;
  Ref<UIButton> getButton, closeButton;

  std::vector<Ref<SceneObject>> spawnedObjects;

 public:
  using Self = SeasonPurchasePremiumPassUpsellDialog;
  using Authored =
      Fields<UIDialog, &Self::seasonPremiumPassElement, &Self::tourPassShopItemElement, &Self::rewardElementPrefab,
             &Self::reachedRewardsHolder, &Self::futureRewardsHolder, &Self::hasReachedRewardGOs,
             &Self::hasFutureRewardGOs, &Self::buyButton, &Self::getButton, &Self::closeButton>;
};

}  // namespace lumaro
