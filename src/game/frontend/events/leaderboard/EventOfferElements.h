#pragma once
#include "game/frontend/shop/buying/PurchaseResultV2.h"
#include "game/frontend/shop/items/BaseShopItemElement.h"
#include "model/liveopseventconfig.fwd.h"

namespace lumaro::logic {
class LeaderboardEventBundleBoxSystem;
class LiveOpsLeaderboardEvent;
class Transaction;
class UserCurrencies;
class UserLiveOpsEvents;
}  // namespace lumaro::logic

namespace lumaro {

class GenericRewardProcess;
class LeaderboardEventBundleClientSystem;
class LiveOpsLeaderboardEventsFrontEnd;
class MainMenuController;

// Items that a leaderboard event sells, such as tickets for its prize wheel.
class ShopItemElement_LeaderboardEvent final : public BaseShopItemElement {
 public:
  using Authored = Fields<BaseShopItemElement>;

 private:
  void Refresh() override;
  bool TryRunPurchaseCompletedCustomFlow(const Ref<logic::Transaction>& transaction) override;

  const config::CurrencyDefinition* MainCurrency(
      const liveopseventconfig::LiveOpsLeaderboardEventTemplate& rules) const;
  Task<> PostPurchaseTask(Ref<logic::LiveOpsLeaderboardEvent> event, Ref<logic::Transaction> transaction);

  Inject<LiveOpsLeaderboardEventsFrontEnd> leaderboardEventsFrontEnd;
  Inject<MainMenuController> mainMenuController;
  Inject<logic::UserCurrencies> currencies;
  Inject<logic::UserLiveOpsEvents> events;
};

// A box with songs of a leaderboard event. Its dialog stays open until the player has the wanted song, or all songs.
// States: PriceModified, FreeFTUESong. Use LeaderboardEventBundleClientSystem to open the dialog.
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
