#include "logic/ads/AdRewards.h"

#include "data/ProtoInput.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/boxes/CardGachaBoxSystem.h"
#include "logic/gates/HardGates.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/shop/commands/ShopCommands.h"
#include "logic/transactions/UserTransactions.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro::logic {

// Recovering asks first whether the ad could still be shown; false: the reward is lost.
struct AdRewards::Place {
  VideoAdInProgressType type;
  Ref<Transaction> (*give)(AdRewards& self);
  bool (*recover)(AdRewards& self);
};

template <class TEvent>
TEvent* AdRewards::EventOf(std::uint32_t id) {
  for (const Ref<LiveOpsEvent>& event : events->ActiveEvents())
    if (event->BaseData().game_id == id) return dynamic_cast<TEvent*>(event.get());
  return nullptr;
}

const AdRewards::Place* AdRewards::FindPlace(VideoAdInProgressType type) {
  using enum VideoAdInProgressType;
  using Self = AdRewards;
  using Given = Ref<Transaction>;
  static constexpr auto kNothing = [](Self&) { return Given(); };
  static const Place kPlaces[] = {
      {DailyFreeGems, kNothing, [](Self& self) { return self.RecoverFreeGems(); }},
      {SpeedupBoxUnlock,
       [](Self& self) {
         self.ads->Cmd_CampaignBoxSpeedupAdWatched();
         return Given();
       },
       [](Self& self) {
         const auto* place = self.ads->Settings(&UserVideoAds::Profile::boxSpeedupSettings);
         return place && place->enabled && self.ads->AdInProgress().CampaignBoxSpeedupSlot() &&
                self.ads->CanShowCampaignBoxSpeedupAd() && self.ads->Cmd_CampaignBoxSpeedupAdWatched();
       }},
      {BonusCards, kNothing,
       [](Self& self) {
         return self.bonusCards->CanRewardGiveBonusCardsRewards() &&
                self.Cmd_OpenBonusCards(self.ads->AdInProgress().BonusCardsSelectionIndex).IsSuccessful();
       }},
      {HardGateUnblock,
       [](Self& self) {
         self.hardGates->Cmd_WatchedAdToUnblock();
         return Given();
       },
       [](Self& self) { return self.hardGates->Cmd_WatchedAdToUnblock(); }},
      {SongLeaderboardEventAttempt,
       [](Self& self) {
         if (auto* event = self.EventOf<LiveOpsLeaderboardEvent>(self.ads->AdInProgress().SongLeaderboardEvent_id))
           event->Cmd_VideoAdWatchedForExtraTurn();
         return Given();
       },
       [](Self& self) {
         auto* event = self.EventOf<LiveOpsLeaderboardEvent>(self.ads->AdInProgress().SongLeaderboardEvent_id);
         return event && event->Cmd_VideoAdWatchedForExtraTurn();
       }},
      {Results,
       [](Self& self) {
         self.ads->Cmd_PostResultsAdWatched();
         return Given();
       },
       nullptr},
      {ContinueGameplay,
       [](Self& self) {
         self.ads->Cmd_ContinueGameplayAdWatched();
         return Given();
       },
       nullptr},
      {SongChoiceEvent,
       [](Self& self) {
         if (auto* event = self.EventOf<LiveOpsSongShuffleEvent>(self.ads->AdInProgress().SongChoiceEvent_id))
           event->Cmd_VideoAdWatched();
         return Given();
       },
       nullptr},
      {StartSong,
       [](Self& self) {
         self.ads->Cmd_StartSongAdWatched();
         return Given();
       },
       nullptr},
      {SongLeaderboardEventBuyPrizeTokens, [](Self& self) { return self.GivePrizeTokens(); },
       [](Self& self) {
         if (Given given = self.GivePrizeTokens()) self.transactions->MarkAllTransactionStepsSeen(*given);
         return true;
       }},
      {TotaliserEventSongReroll, [](Self& self) { return self.SwapTotaliserSong(); },
       [](Self& self) {
         self.SwapTotaliserSong();
         return true;
       }},
      {TotaliserEventSongPtsBoost,
       [](Self& self) {
         auto* event = self.EventOf<LiveOpsTotaliserEvent>(self.ads->AdInProgress().LiveOpEvent_id);
         const config::BeatmapTemplate* song = self.ads->AdInProgress().Beatmap();
         return event && song ? event->Cmd_VideoAdWatchedForSongPtsBoost(*song) : Given();
       },
       nullptr},
  };
  for (const Place& place : kPlaces)
    if (place.type == type) return &place;
  return nullptr;
}

Ref<Transaction> AdRewards::Cmd_Give() {
  const Place* place = FindPlace(ads->AdInProgress().WatchType);
  return place ? place->give(*this) : nullptr;
}

void AdRewards::Cmd_RecoverAdOfLastSession() {
  if (ads->IsAdInProgress()) {
    auto event = New<VexorAnalyticEvent>(AnalyticsNames::AdRewardRecoveryEvent);
    ads->PopulateInProgressAnalyticParams(*event);
    const Place* place = FindPlace(ads->AdInProgress().WatchType);
    bool isGiven =
        ads->HasEnoughTimePassedToProcessAdInProgress() && (!place || !place->recover || place->recover(*this));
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

// The item may have left the shop since. What was promised for the ad is given all the same.
bool AdRewards::RecoverFreeGems() {
  config::ShopItemTemplate* item = ads->AdInProgress().FreeGemsShopItemTemplate();
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::VideoAdFreeGems);
  if (container->Create<BuyShopItem_VexorAuditCmd>()
          ->BuyShopItem(item, {}, time->TimestampWithoutCheatTime(), RewardSource::VideoAdFreeGems, transaction)
          .IsSuccessful())
    return true;
  const auto* purchasable =
      item && !shop->GetShopItemForTemplate(item)
          ? As<const config::InGameCurrencyPurchasableTemplate>(item->PurchasableTemplate())
          : nullptr;
  if (!purchasable || !purchasable->Rewards || purchasable->Rewards->Rewards.empty()) return false;
  transaction = rewardSystem->CreateTransaction(RewardSource::VideoAdFreeGems);
  rewardSystem->AddRewardsFromTemplate(purchasable->Rewards->Rewards, transaction);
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
  if (isChoice) {  // the other card is not in it any more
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
  auto* event = EventOf<LiveOpsLeaderboardEvent>(ads->AdInProgress().SongLeaderboardEvent_id);
  const auto* place = ads->Settings(&UserVideoAds::Profile::liveOpsLeaderboardBuyPrizeTokenSettings);
  if (!event || !event->TicketCurrency() || !place || place->prizeTokenCount < 1 ||
      !event->Cmd_VideoAdWatchedToBuyExtraToken())
    return {};
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongLeaderboardEventAdRewardTicket);
  currencies->Increase(event->TicketCurrency(), place->prizeTokenCount, transaction.get());
  transaction->Complete();
  return transaction;
}

Ref<Transaction> AdRewards::SwapTotaliserSong() {
  auto* event = EventOf<LiveOpsTotaliserEvent>(ads->AdInProgress().LiveOpEvent_id);
  config::BeatmapTemplate* song = ads->AdInProgress().Beatmap();
  if (event)
    dispatcher->Dispatch(TotaliserEventSongSwapEvent{
        song, event->Cmd_RefreshBeatmap(song, /*fromVideoAd=*/true), &event->Template(), {}});
  return {};
}

}  // namespace lumaro::logic
