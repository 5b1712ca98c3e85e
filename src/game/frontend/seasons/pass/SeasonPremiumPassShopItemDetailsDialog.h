#pragma once
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro::logic {
class SeasonPassContents;
}  // namespace lumaro::logic

namespace lumaro {

class RewardElement;
class SeasonRewardHilightElement;

// Shows everything that the season pass contains: highlights, rewards and songs. It uses the active season, so
// Populate() also works without an item.
class SeasonPremiumPassShopItemDetailsDialog final : public ShopItemDetailsDialog {
 public:
  void Populate(const Ref<logic::IShopItem>& item, Callback<> onClosed) override;

 private:
  void RefreshForTourpass();

  Inject<logic::SeasonPassContents> passContents;
  Inject<logic::UserSeasons> userSeasons;
  // The parts of the template can be null.
  Ref<SeasonRewardHilightElement> tourPassRewardHilightElementPrefab;
  Ref<ShopSongListElement> seasonSongsArea;
  Ref<SceneObject> rewardsArea;
  Ref<RewardElement> rewardElementPrefab;
  std::vector<Ref<SceneObject>> spawnedObjects;

 public:
  using Self = SeasonPremiumPassShopItemDetailsDialog;
  using Authored = Fields<ShopItemDetailsDialog, &Self::tourPassRewardHilightElementPrefab, &Self::seasonSongsArea,
                          &Self::rewardsArea, &Self::rewardElementPrefab>;
};

}  // namespace lumaro
