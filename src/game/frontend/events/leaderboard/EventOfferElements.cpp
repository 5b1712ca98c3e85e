#include "game/frontend/events/leaderboard/EventOfferElements.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/events/leaderboard/LiveOpsLeaderboardEventsFrontEnd.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/shop/LeaderboardEventBundleClientSystem.h"
#include "game/frontend/shop/songs/ShopSongListElement.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/shop/offers/EventShops.h"
#include "model/config/beatmaps.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/requirements.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/events.h"

namespace lumaro {

using PlaylistBox = ShopItemElement_LeaderboardEventPlaylistBox;

static constexpr float kBeforeUnlockAnimation = 0.5f;  // seconds

// The tickets of the event come first. If the offer has none, the first currency that is not gems does.
const config::CurrencyDefinition* ShopItemElement_LeaderboardEvent::MainCurrency(
    const liveopseventconfig::LiveOpsLeaderboardEventTemplate& rules) const {
  using Rewards = logic::BaseRewardTemplateExtensions;
  const config::CurrencyDefinition* tickets = rules.spinTicketCost ? rules.spinTicketCost->currency() : nullptr;
  if (tickets && Rewards::TryGetCurrencyReward(rules.shopRewards, tickets)) return tickets;
  const auto* money = Rewards::TryGetCurrencyRewardWithIgnores(
      rules.shopRewards, /*ignored=*/nullptr, currencies->HardCurrencyDefinition());
  return money ? money->Currency() : nullptr;
}

static std::vector<logic::RewardTemplateWrapper> StartingWith(
    const config::CurrencyDefinition* currency, const List<config::BaseRewardTemplate>& rewards) {
  std::vector<logic::RewardTemplateWrapper> ordered;
  for (config::BaseRewardTemplate& reward : rewards) ordered.push_back(logic::RewardTemplateWrapper::Create(&reward));
  const auto isFirst = [currency](const logic::RewardTemplateWrapper& reward) {
    const auto* money = As<const config::CurrencyRewardTemplate>(reward.FirstReward());
    return money && money->Currency() == currency;
  };
  SortStable(ordered, [&](const auto& a, const auto& b) { return isFirst(b) <=> isFirst(a); });
  return ordered;
}

void ShopItemElement_LeaderboardEvent::Refresh() {
  auto& item = Item<logic::EventShopItem>();
  const auto* event = events->FindTyped<logic::LiveOpsLeaderboardEvent>(item.Event.get());
  if (!event) return SetBuyButtonsInteractable(false);
  const auto& rules = event->Template();
  SetTitle(Lang::Tran(rules.nameTxt));
  const config::CurrencyDefinition* mainCurrency = MainCurrency(rules);
  SetRewards(StartingWith(mainCurrency, rules.shopRewards));
  SetCurrencyRewards(rules.shopRewards, mainCurrency);
  SetHardGateDuration(rules.shopRewards);
  SetExpiryTime(item.ExpiryTime());
  SetPurchasesLimits(rules.shopMaxPurchases, item.GetNumberOfPurchases());
  SetCost(item.PurchaseDataWrapper());
}

// Opens the prize wheel, where the tickets can be used, and presents them there.
bool ShopItemElement_LeaderboardEvent::TryRunPurchaseCompletedCustomFlow(const Ref<logic::Transaction>& transaction) {
  const bool isOnlyMoney =
      transaction->FindStepsForType<logic::TransactionStep>(config::YesNoAny::No).size() ==
      transaction->FindStepsForType<logic::CurrencyTransactionStep>(config::YesNoAny::No).size();
  const Ref<logic::LiveOpsLeaderboardEvent> event =
      events->FindTyped<logic::LiveOpsLeaderboardEvent>(Item<logic::EventShopItem>().Event.get());
  if (!event || !isOnlyMoney || !gameConfig->LiveOpsLeaderboardEventSettings->shopPostBuyGoesToEventsTab) return false;
  coroutineRunner->StartCoroutine(PostPurchaseTask(event, transaction));
  return true;
}

Task<> ShopItemElement_LeaderboardEvent::PostPurchaseTask(
    Ref<logic::LiveOpsLeaderboardEvent> event, Ref<logic::Transaction> transaction) {
  InteractionLock lock(*eventBus, "ShopItemElement_LeaderboardEvent_PostPurchaseTask");
  co_await mainMenuController->StartEventsFlow();
  lock.End();
  co_await leaderboardEventsFrontEnd->ShowTicketsAtWheel(event, transaction);
}

// ---- The box

static config::BeatmapTemplate* SongReceived(const logic::Transaction& transaction) {
  const auto songs = transaction.FindStepsForType<logic::SongAddedTransactionStep>();
  return songs.empty() ? nullptr : songs[0]->Beatmap();
}

void PlaylistBox::Refresh() {
  if (!wish->Event()) return;  // the dialog has closed
  const config::LeaderboardEventBundleSettings& settings = boxes->Settings();
  SetImage(settings.shopImage());
  SetTitle(Lang::Tran(wish->Event()->nameTxt));
  SetTotalSongPullCount(settings.songCount);
  SetCost(boxes->GetCost(*wish->Event()), settings.defaultBundleCurrencyCost);
  SetState("PriceModified", boxes->CanGetSongAsFreeFtueSong());
  songListElementToScrollTo = wish->IntendedBeatmap();
  SetState("FreeFTUESong", boxes->CanGetSongAsFreeFtueSong());
  SetExpiryTime(BaseShopItem()->ExpiryTime());
  SetBeatmaps(boxes->GetAllBeatmapsInBundle(*wish->Event()), {.Preview = wish->IntendedBeatmap()});
  SetHardGateDuration(settings.additionalRewards);
}

Task<PurchaseResultV2> PlaylistBox::Buy() {
  if (!boxes->HasEligibleSongsToGive(*wish->Event()))
    co_return PurchaseResultV2{PurchaseResultState::Fail_NoLongerForSale};  // the player owns all songs now
  auto audit = New<vantor::commands::BuyLeaderboardEventBundleBox_VexorAudit>(gameConfig->Root());
  audit->eventTemplate_id = wish->Event()->id;
  audit->set_optionalIntendedBeatmap(wish->IntendedBeatmap());
  co_return co_await BuyWithCommand(boxes->GetCost(*wish->Event()), audit);
}

bool PlaylistBox::CloseDialogAfterPurchase(const logic::Transaction& transaction) {
  if (!wish->Event() || !boxes->HasEligibleSongsToGive(*wish->Event())) return true;
  return wish->IntendedBeatmap() && SongReceived(transaction) == wish->IntendedBeatmap();
}

// Presents the song here and not on the home screen, so that the player stays in the event.
bool PlaylistBox::TryRunPurchaseCompletedCustomFlow(const Ref<logic::Transaction>& transaction) {
  coroutineRunner->StartCoroutine(ShowRewards(transaction));
  return true;
}

Task<> PlaylistBox::ShowRewards(Ref<logic::Transaction> transaction) {
  const Ref<PlaylistBox> self = this;
  const Ptr<config::BeatmapTemplate> received = SongReceived(*transaction);
  const bool wasIntended = received && received.get() == wish->IntendedBeatmap();
  // Copied, because the dialog can close in the meantime.
  const Callback<> onIntendedRewardGivenCallback = wish->OnIntendedRewardGiven();
  co_await genericRewardProcess->ShowRewardsProcess({.Transaction = transaction});
  if (wasIntended && onIntendedRewardGivenCallback) onIntendedRewardGivenCallback();
  if (!wasIntended && received && self && songListElement) co_await ShowSongReceived(received);
}

Task<> PlaylistBox::ShowSongReceived(Ptr<config::BeatmapTemplate> received) {
  const InteractionLock lock(*eventBus, "PlaylistBox Scroll To Reward");
  const Ref<ShopSongListElement> list = songListElement;
  if (wish->Event()) {
    list->Setup(boxes->GetAllBeatmapsInBundle(*wish->Event()), {.Preview = received.get(), .RestartPreview = true});
    co_await NextFrame();  // the list creates its rows in the next frame
    if (!list) co_return;
  }
  list->ScrollToTop();
  co_await list->ScrollToBeatmap(received);
  const Ref<ShopSongListSongElement> row = list ? list->GetBeatmapItemIfVisible(received.get()) : nullptr;
  if (!row) co_return;
  row->PrepareForJustUnlockedAnimation();
  co_await Wait(kBeforeUnlockAnimation);
  if (row) co_await row->PlayJustUnlockedAniCoroutine();
}

}  // namespace lumaro
