#include "logic/ads/AdRewards.h"

#include "data/ProtoInput.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/shop/commands/ShopCommands.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

Ref<Transaction> AdRewards::Cmd_Give() {
  using enum VideoAdInProgressType;
  switch (ads->AdInProgress().WatchType) {
    case SpeedupBoxUnlock: SpeedUpBox(); break;
    case HardGateUnblock: hardGates->Cmd_WatchedAdToUnblock(); break;
    case SongLeaderboardEventAttempt: GiveExtraLeaderboardTurn(); break;
    case Results: ads->Cmd_PostResultsAdWatched(); break;
    case ContinueGameplay: ads->Cmd_ContinueGameplayAdWatched(); break;
    case SongChoiceEvent:
      if (auto* event = events->FindTyped<LiveOpsSongShuffleEvent>(ads->AdInProgress().SongChoiceEvent()))
        event->Cmd_VideoAdWatched();
      break;
    case StartSong: ads->Cmd_StartSongAdWatched(); break;
    case SongLeaderboardEventBuyPrizeTokens: return GivePrizeTokens();
    case TotaliserEventSongReroll: SwapTotaliserSong(); break;
    case TotaliserEventSongPtsBoost: return BoostTotaliserSong();
    default: break;  // the others are paid by their own commands, or give nothing
  }
  return nullptr;
}

bool AdRewards::ProcessVideoAdRewards() {
  using enum VideoAdInProgressType;
  switch (ads->AdInProgress().WatchType) {
    case DailyFreeGems: return RecoverFreeGems();
    case SpeedupBoxUnlock: return RecoverBoxSpeedup();
    case BonusCards:
      return bonusCards->CanRewardGiveBonusCardsRewards() &&
             Cmd_OpenBonusCards(ads->AdInProgress().BonusCardsSelectionIndex).IsSuccessful();
    case HardGateUnblock: return hardGates->CanWatchAdToUnblockNow() && hardGates->Cmd_WatchedAdToUnblock();
    case SongLeaderboardEventAttempt: return GiveExtraLeaderboardTurn();
    case SongLeaderboardEventBuyPrizeTokens:
      if (Ref<Transaction> given = GivePrizeTokens()) transactions->MarkAllTransactionStepsSeen(*given);
      return true;
    case TotaliserEventSongReroll: SwapTotaliserSong(); return true;
    case TotaliserEventSongPtsBoost: {
      const Ref<Transaction> given = BoostTotaliserSong();
      if (given) transactions->MarkAllTransactionStepsSeen(*given);
      return bool(given);
    }
    case AdTotaliser:
      if (!totaliser->WhyNoAd().empty()) return false;
      totaliser->Cmd_AdWatched();
      return true;
    default: return true;
  }
}

bool AdRewards::RecoverBoxSpeedup() {
  const auto* place = ads->Settings(&UserVideoAds::Profile::boxSpeedupSettings);
  return place && place->enabled && ads->AdInProgress().CampaignBoxSpeedupSlot() &&
         ads->CanShowCampaignBoxSpeedupAd() && SpeedUpBox();
}

bool AdRewards::SpeedUpBox() {
  if (!ads->Cmd_CampaignBoxSpeedupAdWatched()) return false;
  if (const auto* slot = ads->AdInProgress().CampaignBoxSpeedupSlot())
    boxes->Cmd_SpeedUpSlotFromVideoAd(
        *slot, gameConfig->VideoAdsSettings->campaignBoxSpeedupGlobalSettings->amountOfTimeToSkip());
  return true;
}

bool AdRewards::GiveExtraLeaderboardTurn() {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(ads->AdInProgress().SongLeaderboardEvent());
  return event && event->Cmd_VideoAdWatchedForExtraTurn();
}

Ref<Transaction> AdRewards::BoostTotaliserSong() {
  auto* event = events->FindTyped<LiveOpsTotaliserEvent>(ads->AdInProgress().LiveOpEvent());
  const config::BeatmapTemplate* song = ads->AdInProgress().Beatmap();
  return event && song ? event->Cmd_VideoAdWatchedForSongPtsBoost(*song) : nullptr;
}

void AdRewards::Cmd_RecoverAdOfLastSession() {
  if (ads->IsAdInProgress()) {
    auto event = New<VexorAnalyticEvent>(AnalyticsNames::AdRewardRecoveryEvent);
    ads->PopulateInProgressAnalyticParams(*event);
    const bool isGiven = ads->HasEnoughTimePassedToProcessAdInProgress() && ProcessVideoAdRewards();
    event->Add(AnalyticsNames::Reward_Success, isGiven);
    if (analytics->Enabled && gameConfig->VideoAdsSettings && gameConfig->VideoAdsSettings->SendRecoveryAnalytics)
      analytics->Track(event);
    if (ads->AdInProgress().WatchType == VideoAdInProgressType::BonusCards) bonusCards->Cmd_ExpireBonusCardsSystem();
  }
  ads->Cmd_SetAdNotProgress();
  const auto* gems = ads->Settings(&UserVideoAds::Profile::shopSettings);
  if (gems && gems->freeGemAdCancelOnSessionStart && ads->IsAllowedToCollectFreeGemsThisSession() &&
      ads->HasTimePassedToCancelFreeGemsCollection())
    ads->Cmd_SetIsAllowedToCollectFreeGemsThisSession(false);
}

// The item may have left the shop since then. The promised gems are given anyway.
bool AdRewards::RecoverFreeGems() {
  config::ShopItemTemplate* item = ads->AdInProgress().FreeGemsShopItemTemplate();
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::VideoAdFreeGems);
  const VexorResult bought = ResultOf([&] {
    return container->Create<BuyShopItem_VexorAuditCmd>()->BuyShopItem(
        item, /*product=*/nullptr, time->TimestampWithoutCheatTime(), RewardSource::VideoAdFreeGems, transaction);
  });
  if (bought.IsSuccessful() || !item) return bought.IsSuccessful();
  if (shop->GetShopItemForTemplate(item)) return false;

  const auto* purchasable = As<const config::InGameCurrencyPurchasableTemplate>(item->PurchasableTemplate());
  if (!purchasable || !purchasable->Rewards || purchasable->Rewards->Rewards.empty()) {
    Logger::LogCh("Transactions", "Pending purchasable for video ad:", item->idLabel,
                  " didn't have InGameCurrencyPurchasableTemplate or contents were invalid so ignoring");
    return false;
  }
  rewardSystem->AddRewardsFromTemplate(
      purchasable->Rewards->Rewards, transaction.get(), nullptr,
      {.allowNegativeCurrencyRewards = true, .capCurrenciesAtZero = true});
  transaction->Complete();
  return true;
}

VexorResult AdRewards::Cmd_OpenBonusCards(int choiceIndex) {
  Ptr<model::GachaBoxTO> box = bonusCards->BoxInProgress();
  if (!box) return VexorResult::CreateFail(ErrorCodes::BonusCards_NoCollectable, "There is no collectable defined");
  bool isChoice = box->cardSelection && box->cardSelection->needsToChoose;
  if (choiceIndex < 0 || choiceIndex > 1 ||
      (isChoice && std::size_t(choiceIndex) >= box->cardSelection->cardOptions.size()))
    return VexorResult::CreateFail(
        ErrorCodes::BonusCards_InvalidChoice, Concat("Incorrect choice made: ", choiceIndex));
  if (isChoice) {  // the box no longer contains the other card
    box = DeepCopy(*box);
    box->cardSelection->needsToChoose = false;
    box->cardSelection->cardOptions.RemoveAt(choiceIndex == 0 ? 1 : 0);
  }
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::VideoAdBonusCardsReward);
  auto step = New<GachaBoxTransactionStep>(box);
  transaction->AddStep(step);
  cardBoxes->Cmd_TryAutoClaimNonChoiceCards(*box, *step);
  transaction->Complete();
  bonusCards->Cmd_ExpireBonusCardsSystem();
  return VexorResult::CreateSuccess();
}

Ref<Transaction> AdRewards::GivePrizeTokens() {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(ads->AdInProgress().SongLeaderboardEvent());
  if (!event || !event->Cmd_VideoAdWatchedToBuyExtraToken()) return {};
  const auto* place = ads->Settings(&UserVideoAds::Profile::liveOpsLeaderboardBuyPrizeTokenSettings);
  if (!place || place->prizeTokenCount < 1 || !event->TicketCurrency()) return {};
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongLeaderboardEventAdRewardTicket);
  currencies->Increase(event->TicketCurrency(), place->prizeTokenCount, transaction.get());
  transaction->Complete();
  return transaction;
}

void AdRewards::SwapTotaliserSong() {
  auto* event = events->FindTyped<LiveOpsTotaliserEvent>(ads->AdInProgress().LiveOpEvent());
  if (!event) return;
  config::BeatmapTemplate* song = ads->AdInProgress().Beatmap();
  config::BeatmapTemplate* successor = event->Cmd_RefreshBeatmap(song, /*fromVideoAd=*/true);
  dispatcher->Dispatch(TotaliserEventSongSwapEvent{song, successor, &event->Template(), {}});
}

}  // namespace lumaro::logic
