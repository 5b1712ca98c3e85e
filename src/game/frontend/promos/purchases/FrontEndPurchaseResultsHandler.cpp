#include "game/frontend/promos/purchases/FrontEndPurchaseResultsHandler.h"

#include "core/tasks/Completes.h"
#include "game/frontend/boxslots/CampaignGachaBoxesElement.h"
#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/texts/IAPRewardTextGenerator.h"
#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/frontend/rewards/boxes/FeaturedSongOpener.h"
#include "game/frontend/rewards/boxes/GachaBoxOpener.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/gates/PassSteps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/shop/ShopItem.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/vantor.model/rewards.h"

namespace lumaro {

using namespace logic;

static constexpr float kUntilHomeStands = 0.25f;  // seconds to wait after opening the home screen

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
  const PostTransitionPopups::Presentation presentation(popups);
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
  if (!hasSongsAdded && (hasSeasonPass || !passes.empty())) co_await GoHomeSilently();
  co_await ShowFeaturedSongs();

  const CurrencySteps gained = transactionStepRewarderHelper->GetPositiveCurrencySteps();
  co_await currencyCollector->CollectCurrencies(currencySource, gained);
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(gained);
  co_await ShowSlotProgress(currencySource);
  if (!passes.empty()) co_await playSongScreenController->ShowHardGatePassBoughtAnimationCoroutine(passTime);
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(passes);
  const SeasonDialog* season = screenManager->Container().GetScreen<SeasonDialog>();  // presents the pass itself
  if (!hasSongsAdded && hasSeasonPass && !(season && season->IsOpen())) popups->ShowPostTransitionPopupsIfNotAlready();
  if (onComplete) onComplete();
}

// Card boxes are skipped. If they were marked as seen here, the player could no longer choose cards. The home screen
// opens them.
Task<bool> FrontEndPurchaseResultsHandler::ShowBoxes() {
  bool hasSongsAdded = false;
  for (const auto& box : UnseenStepsOf<GachaBoxTransactionStep>(
           *userTransactions, {RewardSource::ShopItemList, RewardSource::SongRemoval})) {
    if (box->HasCardRewards()) continue;
    const auto songs = UnseenSongsOf(*box);
    if (songs.empty()) {
      Logger::LogCh("Shop", "There was a gacha box but no songs inside to give. Continuing on.");
    } else {
      if (!std::exchange(hasSongsAdded, true)) Logger::InfoCh("Shop", "Gacha boxes added:");
      Logger::InfoCh("Shop", " +", box->Box() ? box->Box()->idLabel : "");
      for (const auto& song : songs)
        if (song->Beatmap()) Logger::InfoCh("Shop", " -> song =", song->Beatmap()->idLabel);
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
    for (const auto& song : songs)
      if (song->Beatmap()) Logger::InfoCh("Shop", "Featured song rewarded:", song->Beatmap()->idLabel);
    co_await featuredSongOpener->ShowOpenFor(
        BeatmapsOf(songs), /*forceUnlockInteractions=*/false, /*gotoMainMenu=*/true);
    transactionStepRewarderHelper->SendTransactionStepSeenAudit(featured.get());
    transactionStepRewarderHelper->SendTransactionStepsSeenAudit(songs);
  }
}

Task<> FrontEndPurchaseResultsHandler::GoHomeSilently() {
  if (!mainMenuController->SongFlowActive()) {
    mainMenuController->ShowSilently = true;
    co_await mainMenuController->StartPlaySongFlow();
  }
  co_await Wait(kUntilHomeStands);
}

Task<> FrontEndPurchaseResultsHandler::FlyCoinsToSlot(Ref<RectTransform> from) {
  const Ref<PlaySongScreen> home = co_await screenManager->GetScreen<PlaySongScreen>();
  const auto* slots =
      home ? home->GetComponentInChildren<CampaignGachaBoxesElement>(/*includeInactive=*/true) : nullptr;
  if (!from || !slots || campaignGachaBoxes->GetActiveSlots().empty()) co_return;
  const auto* next = campaignGachaBoxes->GetNextActiveSlot();
  RectTransform* target = slots->GetFlyToPosition((next ? *next : campaignGachaBoxes->GetActiveSlots()[0]).template_());
  if (!target) co_return;
  Completion<> landed;
  flyingCurrencies->AnimateCurrency(
      {.FlyingCurrencyDefinition = gameConfig->CommonCurrencies->SoftCurrency()->flyingCurrenciesMediumPile(),
       .Source = from,
       .Destination = target,
       .OnComplete = Completes(landed)});
  co_await landed;
}

Task<> FrontEndPurchaseResultsHandler::ShowSlotProgress(Ref<RectTransform> currencySource) {
  const auto steps = UnseenStepsOf<CampaignGachaBoxSlotTransactionStep>(
      *userTransactions, {RewardSource::ShopItemList, RewardSource::ShopPremiumSongBox});
  if (steps.empty()) co_return;
  if (currencySource) co_await FlyCoinsToSlot(currencySource);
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
