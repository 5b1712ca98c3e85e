#include "game/frontend/rewards/FrontEndPurchaseResultsHandler.h"

#include "core/tasks/Completes.h"
#include "game/frontend/boxes/FeaturedSongOpener.h"
#include "game/frontend/boxes/GachaBoxOpener.h"
#include "game/frontend/boxes/slots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/rewards/CurrencyCollector.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/texts/IAPRewardTextGenerator.h"
#include "game/frontend/rewards/texts/TransactionExtensions.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "logic/boxes/BoxSteps.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/gates/PassSteps.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/shop/ShopItem.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

using namespace logic;

static constexpr float kUntilHomeStands = 0.25f;  // seconds

template <class TStep>
static std::vector<Ref<TStep>> UnseenStepsOf(
    UserTransactions& transactions, std::initializer_list<RewardSource> sources) {
  std::vector<Ref<TStep>> found;
  for (TStep* step : transactions.GetUnseenSteps<TStep>())
    if (std::ranges::count(sources, step->ParentTransaction->Source())) found.push_back(step);
  return found;
}

static std::vector<Ref<SongAddedTransactionStep>> UnseenSongsOf(const TransactionStep& parent) {
  auto songs = Held(parent.ParentTransaction->FindStepsForType<SongAddedTransactionStep>(YesNoAny::No));
  std::erase_if(songs, [&](const auto& song) { return song->ParentStep.get() != &parent; });
  return songs;
}

static std::vector<Ptr<config::BeatmapTemplate>> BeatmapsOf(const std::vector<Ref<SongAddedTransactionStep>>& songs) {
  std::vector<Ptr<config::BeatmapTemplate>> beatmaps;
  for (const auto& song : songs) beatmaps.push_back(song->Beatmap());
  return beatmaps;
}

Task<> FrontEndPurchaseResultsHandler::ShowRewardsTask(
    Ref<IShopItem> shopItem, Ref<RectTransform> currencySource, Callback<> onComplete) {
  if (shopItem) helperEvent->Dispatch({shopItem, /*PurchaseComplete=*/true});
  const bool hasSeasonPass = !userTransactions->GetUnseenSteps<SeasonPremiumPassUnlockTransactionStep>().empty();
  TransactionSteps passes;
  for (BasicRewardTransactionStep* step : userTransactions->GetUnseenSteps<BasicRewardTransactionStep>())
    if (TransactionExtensions::IsHardGatePassStep(step)) passes.push_back(step);
  const TimeSpan passTime = TransactionExtensions::GetHardGateRewardDuration(passes);
  if (!passes.empty()) playSongScreenController->RewindHardGatePassBoughtAnimation(passTime);

  const CurrencySteps paid = transactionStepRewarderHelper->GetNegativeCurrencySteps();
  coroutineRunner->StartCoroutine(currencyCollector->SpendCurrencies(nullptr, paid, /*waitUntilComplete=*/false));
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(paid);

  const bool hasSongsAdded = co_await ShowBoxes();
  if (!hasSongsAdded && (hasSeasonPass || !passes.empty())) {
    mainMenuController->ShowHomeSilently();
    co_await Wait(kUntilHomeStands);
  }
  co_await ShowFeaturedSongs();

  const CurrencySteps gained = transactionStepRewarderHelper->GetPositiveCurrencySteps();
  co_await currencyCollector->CollectCurrencies(currencySource, gained);
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(gained);
  ShowSlotProgress();
  if (!passes.empty()) co_await playSongScreenController->ShowHardGatePassBoughtAnimationCoroutine(passTime);
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(passes);
  if (!hasSongsAdded && hasSeasonPass) popups->ShowPostTransitionPopupsIfNotAlready();
  if (onComplete) onComplete();
}

// Boxes of cards are left for the home screen: marked seen here, those with a choice would be lost.
Task<bool> FrontEndPurchaseResultsHandler::ShowBoxes() {
  bool hasSongsAdded = false;
  for (const auto& box : UnseenStepsOf<GachaBoxTransactionStep>(
           *userTransactions, {RewardSource::ShopItemList, RewardSource::SongRemoval})) {
    if (box->HasCardRewards()) continue;
    const auto songs = UnseenSongsOf(*box);
    if (songs.empty()) {
      Logger::LogCh("Shop", "There was a gacha box but no songs inside to give. Continuing on.");
    } else {
      hasSongsAdded = true;
      Completion<> closed;
      gachaBoxOpener->ShowOpenFor(
          {.GachaBox = box->GachaBox(),
           .Beatmaps = BeatmapsOf(songs),
           .OnRecordBoxTransitionOutComplete = Completes(closed)});
      co_await closed;
    }
    transactionStepRewarderHelper->SendTransactionStepsSeenAudit(songs);
    transactionStepRewarderHelper->SendTransactionStepSeenAudit(box.get());
  }
  co_return hasSongsAdded;
}

Task<> FrontEndPurchaseResultsHandler::ShowFeaturedSongs() {
  for (const auto& featured :
       UnseenStepsOf<FeaturedSongTransactionStep>(*userTransactions, {RewardSource::ShopItemList})) {
    const auto songs = UnseenSongsOf(*featured);
    co_await featuredSongOpener->ShowOpenFor(
        BeatmapsOf(songs), /*forceUnlockInteractions=*/false, /*gotoMainMenu=*/true);
    transactionStepRewarderHelper->SendTransactionStepSeenAudit(featured.get());
    transactionStepRewarderHelper->SendTransactionStepsSeenAudit(songs);
  }
}

void FrontEndPurchaseResultsHandler::ShowSlotProgress() {
  const auto steps = UnseenStepsOf<CampaignGachaBoxSlotTransactionStep>(
      *userTransactions, {RewardSource::ShopItemList, RewardSource::ShopPremiumSongBox});
  if (steps.empty()) return;
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(steps);
  gachaBoxesVisualController->RequestVisualsRefresh();
}

bool FrontEndPurchaseResultsHandler::HandleIssueWithUpcomingPurchase(const LegacyShopItem& shopItem) {
  const model::GachaBoxRewardTO* reward = shopItem.GetFirstGachaBoxReward();
  if (!reward || !BoxTests::TestIsWishlistBox(reward->GachaBox.get()) ||
      likedBeatmapsSystem->HasEnoughLikedSongsToOpen())
    return false;
  gachaBoxesVisualController->ShowNotEnoughLikesDialog(reward->GachaBox);
  return true;
}

void FrontEndPurchaseResultsHandler::ShowIAPProductsClaimedPopup(
    const std::vector<Ptr<model::IAPPurchaseData>>& products, Callback<> onComplete) {
  if (products.empty()) return;
  ShowPopupWithButtonsEvent popup;
  popup.PrefabAsset = gameConfig->UIConfig->Screens->PopupIAPRestoreScreen();
  popup.Title = Lang::Tran("iaps-claimpopup-title");
  const std::string itemsList = IAPRewardTextGenerator::GetRewardText(products);
  popup.Description = SwayLang::GetTranslator("iaps-claimpopup-body").Bind("itemsList", itemsList).ToString();
  popup.ButtonA = {
      .Text = Lang::Tran("button-claimnow"),
      .Action = {
          this, [this, onComplete] { coroutineRunner->StartCoroutine(ShowAnyPendingShopItemRewards(onComplete)); }}};
  popup.DisableBackButton = true;
  popupSignal->Dispatch(popup);
}

}  // namespace lumaro
