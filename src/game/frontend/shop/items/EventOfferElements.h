#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"

namespace lumaro::logic {
class LeaderboardEventBundleBoxSystem;
class Transaction;
class UserLiveOpsEvents;
}  // namespace lumaro::logic

namespace lumaro {

class GenericRewardProcess;
class LeaderboardEventBundleClientSystem;
class MainMenuController;

// What a leaderboard event sells beside its songs, such as tickets for its wheel.
class ShopItemElement_LeaderboardEvent final : public BaseShopItemElement {
 public:
  using Authored = Fields<BaseShopItemElement>;

 private:
  void Refresh() override;
  bool TryRunPurchaseCompletedCustomFlow(const Ref<logic::Transaction>& transaction) override;

  Task<> PostPurchaseTask(Ref<logic::Transaction> transaction);

  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<MainMenuController> mainMenuController;
  Inject<logic::UserLiveOpsEvents> events;
};

// A box with songs of a leaderboard event. Its dialog stays until the player has the song they came for, or all.
// Its states: PriceModified, FreeFTUESong. LeaderboardEventBundleClientSystem opens it.
class ShopItemElement_LeaderboardEventPlaylistBox final : public BaseShopItemElement {
 public:
  using Authored = Fields<BaseShopItemElement>;

 private:
  void Refresh() override;
  Task<PurchaseResultV2> Buy() override;
  bool CloseDialogAfterPurchase(const logic::Transaction& transaction) override;
  bool TryRunPurchaseCompletedCustomFlow(const Ref<logic::Transaction>& transaction) override;
  Task<> ShowRewards(Ref<logic::Transaction> transaction);
  Task<> ShowSongReceived(Ptr<config::BeatmapTemplate> received);

  Inject<GenericRewardProcess> genericRewardProcess;
  Inject<LeaderboardEventBundleClientSystem> wish;
  Inject<logic::LeaderboardEventBundleBoxSystem> boxes;
};

}  // namespace lumaro
