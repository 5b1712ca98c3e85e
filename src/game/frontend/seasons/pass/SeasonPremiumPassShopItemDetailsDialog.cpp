#include "game/frontend/seasons/pass/SeasonPremiumPassShopItemDetailsDialog.h"

#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/seasons/panel/SeasonElement.h"
#include "game/frontend/seasons/pass/SeasonRewardHilightElement.h"
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/seasons/SeasonPassContents.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/rewards.h"

namespace lumaro {

void SeasonPremiumPassShopItemDetailsDialog::Populate(const Ref<logic::IShopItem>& item, Callback<> onClosed) {
  ShopItemDetailsDialog::Populate(item, std::move(onClosed));
  RefreshForTourpass();
}

void SeasonPremiumPassShopItemDetailsDialog::RefreshForTourpass() {
  for (const Ref<SceneObject>& object : std::exchange(spawnedObjects, {})) Destroy(object);
  if (tourPassRewardHilightElementPrefab) tourPassRewardHilightElementPrefab->SpawnLines();
  if (!userSeasons->ActiveSeason()) return;
  if (auto* scene = GetComponentInChildren<SeasonElement>(/*includeInactive=*/true)) scene->TryRefresh();

  if (seasonSongsArea) {
    const ShopSongListElement::Beatmaps songs = passContents->Songs();
    seasonSongsArea->Owner()->SetActive(!songs.empty());
    seasonSongsArea->Setup(songs, {});
  }

  const std::vector<logic::RewardTemplateWrapper> rewards = passContents->CollatedRewards();
  if (rewardsArea) rewardsArea->SetActive(!rewards.empty());
  if (!rewardElementPrefab) return;
  for (const logic::RewardTemplateWrapper& reward : rewards) {
    RewardElement* element =
        engineFactory->InstantiateFromPrefab(rewardElementPrefab, rewardElementPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(reward);
    spawnedObjects.push_back(element->Owner());
  }
}

}  // namespace lumaro
