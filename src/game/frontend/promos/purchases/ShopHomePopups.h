#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/RuleRecords.h"
#include "model/assets.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.h"

namespace lumaro::logic {
class FeatureFlags;
class IShopItem;
class LegacyShopItem;
class Requirements;
class ShopSubSystems;
class ShopSystem;
class Transaction;
class VantorTime;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class BuyingHelper;
class BuyingStatusChecker;
class EngineFactory;
class FreeMoment;
class FrontEndPurchaseResultsHandler;
class GameCanvas;
class PlaySongScreenController;
class PostTransitionPopups;
class ScreenManager;
class ShopItemPurchaseHandlerV2;
class ShopItemPurchaseMessagePopupsV2;
class ShopScreenController;
struct RestoredIAPQueue;

// The shop's popups on the home screen. First come purchases that were completed or cancelled in the background, then
// rewards that were never presented, and last offers that are new or end soon. Purchases that arrive while the player
// is in the shop are shown there. While the player is busy, for example in a dialog, they wait.
class ShopHomePopups final : public Object {
 public:
  void OnInjected() override;

 private:
  using Goods = Ref<logic::Transaction>;

  Task<> ShowWhatHasArrived();
  Task<> ShowInShop();
  // Returns false if there is nothing to tell. Passes on the goods if the message has announced an offer, otherwise
  // null.
  bool TryShowRestoredPurchase(Callback<Goods> closed);
  bool TryShowPendingRewards(Callback<> next);
  bool TryShowOffer(Callback<> next);
  bool TryShowItem(Callback<> next);
  void ShowShopTabItem();
  void ShowFullscreen(assets::EngineAsset* look, const Ref<logic::IShopItem>& item, Callback<> next);
  Ref<logic::LegacyShopItem> TakeItemWithAlert(bool config::ShopItemTemplate::* wantsIt);
  bool MeetsRequirementToShowAlerts() const;

  Inject<config::GameConfig> gameConfig;
  Inject<BuyingHelper> buyingHelper;
  Inject<BuyingStatusChecker> buyingStatusChecker;
  Inject<EngineFactory> engineFactory;
  Inject<FreeMoment> freeMoment;
  Inject<FrontEndPurchaseResultsHandler> purchaseResults;
  Inject<GameCanvas> gameCanvas;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PostTransitionPopups> popups;
  Inject<RestoredIAPQueue> restored;
  Inject<ScreenManager> screenManager;
  Inject<ShopItemPurchaseHandlerV2> purchases;
  Inject<ShopItemPurchaseMessagePopupsV2> messages;
  Inject<ShopScreenController> shopScreenController;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::Requirements> requirements;
  Inject<logic::ShopSubSystems> shopSubSystems;
  Inject<logic::ShopSystem> shopSystem;
  Inject<logic::VantorTime> time;
  Inject<logic::VexorLegacyClient> vexorClient;
  bool triedPendingRewards = false;  // tried once per visit, because card boxes are presented later
  TaskHandle tellingInShop;
};

}  // namespace lumaro
