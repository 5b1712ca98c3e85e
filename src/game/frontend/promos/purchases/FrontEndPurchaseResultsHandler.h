#pragma once
#include "data/Ptr.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/frontend/rewardinfo/iPurchaseResultsHandler.h"
#include "model/config/game.fwd.h"
#include "model/vantor.model/purchases.fwd.h"

namespace lumaro {

class FlyingCurrencies;
class ScreenManager;
class CampaignGachaBoxesVisualController;
class CurrencyCollector;
class FeaturedSongOpener;
class GachaBoxOpener;
class MainMenuController;
class PlaySongScreenController;
class PostTransitionPopups;
class TransactionStepRewarderHelper;
struct ShowPopupWithButtonsEvent;

// Presents a purchase in the menus: the price leaves the currency bar, boxes open, songs are presented, currencies fly
// in, box slots fill, and passes begin. Other rewards stay unseen until the home screen opens.
class FrontEndPurchaseResultsHandler final : public Object, public iPurchaseResultsHandler {
 public:
  Task<> ShowRewardsTask(Ref<logic::IShopItem> shopItem, Ref<RectTransform> currencySource,
                         Callback<> onComplete) override;
  bool HandleIssueWithUpcomingPurchase(const logic::LegacyShopItem& shopItem) override;
  Task<> ShowAnyPendingShopItemRewards(Callback<> onComplete) {
    return ShowRewardsTask(nullptr, nullptr, std::move(onComplete));
  }
  // Lists purchases that were completed in the background, and then presents them. Does nothing if `products` is empty.
  void ShowIAPProductsClaimedPopup(const std::vector<Ptr<vantor::model::IAPPurchaseData>>& products,
                                   Callback<> onComplete);

 private:
  Task<bool> ShowBoxes();  // true: the boxes contained songs
  Task<> ShowFeaturedSongs();
  Task<> GoHomeSilently();
  Task<> ShowSlotProgress(Ref<RectTransform> currencySource);
  Task<> FlyCoinsToSlot(Ref<RectTransform> from);

  Inject<config::GameConfig> gameConfig;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<ScreenManager> screenManager;
  Inject<MainMenuController> mainMenuController;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PostTransitionPopups> popups;
  Inject<TransactionStepRewarderHelper> transactionStepRewarderHelper;
  Inject<CurrencyCollector> currencyCollector;
  Inject<GachaBoxOpener> gachaBoxOpener;
  Inject<FeaturedSongOpener> featuredSongOpener;
  Inject<CampaignGachaBoxesVisualController> gachaBoxesVisualController;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<logic::UserTransactions> userTransactions;
  Inject<logic::LikedBeatmapsSystem> likedBeatmapsSystem;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
  Inject<Signal<BuyShopItemHelperEvent>> helperEvent;
};

}  // namespace lumaro
