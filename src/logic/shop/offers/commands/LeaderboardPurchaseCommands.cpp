/*
 * Carries out the purchases around leaderboard events: extra attempts, songs, tickets, turns at
 * the prize wheel and the event's song box. The first four find their event, check the request,
 * open a transaction, pay through LeaderboardPurchases and then grant and report the result. The
 * box instead goes to SongBoxSale, which opens its own transaction. The order matters, because a
 * refused payment must leave the event, the songs and the flags unchanged.
 */
#include "logic/shop/offers/commands/LeaderboardPurchaseCommands.h"

#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/shop/offers/ShopOffer.h"
#include "logic/shop/offers/SongBoxSale.h"
#include "logic/utilities/Queries.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

// Takes the price within the caller's transaction, which the caller has to complete. A price of
// zero or less succeeds without a look at the currency, while a positive price without a currency
// fails. So price 0 with a null currency passes, and price 30 with a null currency does not.
VexorResult LeaderboardPurchases::Pay(
    config::CurrencyDefinition* currency, int price, int code, const std::string& what, Transaction& transaction,
    const std::string& messageEnd) {
  if (price <= 0 || (currency && currencies->TryDecrease(currency, price, &transaction))) return {};
  return VexorResult::CreateFail(
      code, Concat("Can not afford to buy ", what, ", cost ", price, ". owned ", currencies->GetActualValue(currency),
                   messageEnd));
}

// Builds no analytics event while analytics is disabled. Otherwise the leaderboard event adds its
// own details before the purchase is sent.
void LeaderboardPurchases::Track(const LiveOpsLeaderboardEvent& event, std::string item, int quantity,
                                 const config::CurrencyDefinition* currency, int price) {
  if (!analytics->Enabled) return;
  auto purchase = currencies->CreatePurchaseAnalytic(std::move(item), currency, price);
  purchase->Add(AnalyticsNames::ItemQuantity, quantity);
  event.AddAnalytics(*purchase);
  analytics->Track(purchase);
}

Ref<ShopOffer> LeaderboardPurchases::GetBundleShopItem(
    const liveopseventconfig::LiveOpsLeaderboardEventTemplate& event) const {
  const config::LeaderboardEventBundleSettings& settings = boxes->Settings();
  // The offer outlasts the event by the cooloff: an event that ends at 12:00 with a cooloff of two
  // hours gives an expiry of 14:00. No purchase is attached here. The box command uses the item
  // only for its shop id.
  return container->Create<ShopOffer>(
      Concat("leaderboard-event-bundle-", event.id), event.endTime() + event.eventEndedCooloffDuration(),
      ShopOffer::Place{settings.category(), -1, settings.shopItemPrefab()});
}

// The template is checked before the event, because the message about a missing event reads its
// label. Callers use the event pointer right after this check.
template <class TAudit> static void CheckEvent(
    const TAudit& audit, const LiveOpsLeaderboardEvent* event, int code, const char* auditName) {
  Require(audit.game(), ErrorCodes::NullRef, "Game template is null for ", auditName);
  Require(event, code, "Failed to find active event ", audit.game()->idLabel);
}

VexorResult BuyAttemptForLeaderboardEvent_VexorAuditCmd::Execute(
    const commands::BuyAttemptForLeaderboardEvent_VexorAudit& audit) {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(audit.game());
  CheckEvent(audit, event, ErrorCodes::SongLeaderboardEvent_BuyTicketState, "BuyAttemptForLeaderboardEvent_VexorAudit");
  Require(event->InAnActiveLeaderboard(), ErrorCodes::SongLeaderboardEvent_BuyTicketState,
          "There is no room to use an attempt in.");
  // An event without a configured cost gives the attempt for free, since the price is then 0. A
  // cost with a positive amount but no currency is refused by Pay.
  const model::CurrencyAmountTO* cost = event->Settings().extraAttemptCost.get();
  config::CurrencyDefinition* currency = cost ? cost->currency() : nullptr;
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongLeaderboardEventBuyAttempt);
  Require(purchases->Pay(currency, cost ? cost->amount : 0, ErrorCodes::SongLeaderboardEvent_CanNotAfford,
                         "extra attempts", *transaction, " for event " + event->Template().idLabel));
  // The attempt is added only once the payment has passed, so a player who can not pay gets none.
  ++event->Data().attemptsLeft;
  purchases->Track(*event, "event-extra-play", 1, currency, cost ? cost->amount : 0);
  dispatcher->Dispatch(BuyAttemptForLeaderboardEvent{
      event->Template().idLabel, &event->Template(), /*WasForVideoAd=*/false,
      AuditHelpers::GetBalanceChanges(transaction.get())});
  transaction->Complete();
  transactions->MarkAllTransactionStepsSeen(*transaction);
  return VexorResult::CreateSuccess();
}

VexorResult BuySongForLeaderboardEvent_VexorAuditCmd::Execute(
    const commands::BuySongForLeaderboardEvent_VexorAudit& audit) {
  config::BeatmapTemplate* song = audit.beatmap();
  Require(song, ErrorCodes::NullRef, "Beatmap template is null in BuySongForLeaderboardEvent_VexorAudit");
  Require(!beatmaps->IsOwned(song), ErrorCodes::SongLeaderboardEvent_InvalidSongToBuy, "Beatmap already owned ",
          song->idLabel);
  // The first active leaderboard event with the song in its current segment is used. Once one is
  // found, later events are skipped, even if they contain the song too.
  LiveOpsLeaderboardEvent* event = nullptr;
  for (const Ref<LiveOpsEvent>& active : events->ActiveEvents())
    if (auto* board = dynamic_cast<LiveOpsLeaderboardEvent*>(active.get());
        board && !event && board->GetBeatmapSetInCurrentSegment(*song))
      event = board;
  Require(event, ErrorCodes::SongLeaderboardEvent_InvalidSongToBuy, "Failed to find matching beatmap to buy for event ",
          song->idLabel);
  // The result can be dereferenced, because the event was chosen by this same lookup.
  const auto& set = *event->GetBeatmapSetInCurrentSegment(*song);
  Require(event->CanBuySong(set), ErrorCodes::SongLeaderboardEvent_SongNotBuyable, "Beatmap can not be bought ",
          song->idLabel);

  config::CurrencyDefinition* currency = event->BuySongCurrency();
  int price = event->GetBuySongCost(set);
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongLeaderboardEventBuySong);
  Require(purchases->Pay(
      currency, price, ErrorCodes::SongLeaderboardEvent_CanNotAfford, "event song " + song->idLabel, *transaction));
  // The balance changes are read before the song is unlocked, so they show the payment.
  dispatcher->Dispatch(LeaderboardEventSongBoughtEvent{
      &event->Template(), song, currency, price, AuditHelpers::GetBalanceChanges(transaction.get())});
  purchases->Track(*event, "live-event-song", 1, currency, price);
  event->AddTrackingData(*transaction);
  // The last argument is null because this song does not come out of a box. SongBoxSale passes its
  // box step there.
  unlockSong->Cmd_UnlockSong(*song, config::BeatmapRewardSource::SongLeaderboardEvent, transaction.get(), nullptr);
  // The flag is set only after the payment has passed, so a failed purchase does not use up the
  // free first song.
  if (event->CanGetSongAsFreeFtueSong()) ftueFlags->SetFlag(event->Settings().ftureFirstFreeSongGivenFlag());
  transaction->Complete();
  transactions->MarkAllTransactionStepsSeen(*transaction);
  return VexorResult::CreateSuccess();
}

VexorResult BuyTicketForLeaderboardEvent_VexorAuditCmd::Execute(
    const commands::BuyTicketForLeaderboardEvent_VexorAudit& audit) {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(audit.game());
  CheckEvent(audit, event, ErrorCodes::SongLeaderboardEvent_BuyTicketState, "BuyTicketForLeaderboardEvent_VexorAudit");
  // The count must match an option exactly: with options for 1, 5 and 10, a request for 7 is
  // refused. The price comes from the event's settings and not from the request.
  const config::CountAndPrice* option = nullptr;
  for (const config::CountAndPrice& each : event->Settings().buySpinCountAndCosts)
    if (!option && each.count == audit.spinCount) option = &each;
  // The ticket currency is checked before the payment, because the tickets are added to it and its
  // label is read for analytics afterwards.
  Require(option && event->TicketCurrency(), ErrorCodes::SongLeaderboardEvent_BuyTicketState, "Invalid spin count ",
          audit.spinCount, ".");
  auto [tickets, gems] = event->CalculateBuyTicketAmounts(*option);
  config::CurrencyDefinition* currency = currencies->HardCurrencyDefinition();
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongLeaderboardEventBuyTicket);
  Require(purchases->Pay(currency, gems, ErrorCodes::SongLeaderboardEvent_CanNotAfford, "gacha ticket", *transaction));
  currencies->Increase(event->TicketCurrency(), tickets, transaction.get());
  // Sent after the tickets are added, so that the balance changes include both the spent and the
  // gained currency.
  dispatcher->Dispatch(TicketForLeaderboardEventBoughtEvent{
      &event->Template(), currency, gems, event->TicketCurrency(), tickets,
      AuditHelpers::GetBalanceChanges(transaction.get())});
  purchases->Track(*event, event->TicketCurrency()->idLabel, tickets, currency, gems);
  event->AddTrackingData(*transaction);
  transaction->Complete();
  return VexorResult::CreateSuccess();
}

VexorResult ClaimLeaderboardEventReward_VexorAuditCmd::Execute(
    const commands::ClaimLeaderboardEventReward_VexorAudit& audit) {
  auto* event = events->FindTyped<LiveOpsLeaderboardEvent>(audit.game());
  CheckEvent(
      audit, event, ErrorCodes::SongLeaderboardEvent_InvalidClaimState, "ClaimLeaderboardEventReward_VexorAudit");
  const config::TieredGachaRewardsSet* prizes = event->Template().gachaRewards.get();
  Require(prizes, ErrorCodes::SongLeaderboardEvent_InvalidClaimState, "Nothing to claim in ", event->Template().idLabel,
          " at position ", event->Data().endedPosition);
  int tickets = event->TicketsRequiredPerPull();
  // Events without a ticket currency give their turns for free. Otherwise a player with 2 tickets
  // is turned away from a turn that takes 3, before a transaction exists.
  Require(!event->TicketCurrency() || event->GachaClaimTicketsLeft() >= tickets,
          ErrorCodes::SongLeaderboardEvent_CanNotAffordToClaim, "Not enough tickets left to claim reward for ",
          event->Template().idLabel);

  model::TieredGachaDataTO& pulls = *EnsureRecord(event->Data().gachaData, event->Data().Root());
  const std::string nothingLeft = "Nothing left to claim for " + event->Template().idLabel;
  // Checked before the payment, so that no tickets are taken when all prizes are gone.
  Require(tieredGachas->CanPull(*prizes, pulls), ErrorCodes::SongLeaderboardEvent_InvalidClaimState, nothingLeft);

  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::SongLeaderboardEventWheelPrize);
  if (event->TicketCurrency()) {
    Require(purchases->Pay(event->TicketCurrency(), tickets, ErrorCodes::SongLeaderboardEvent_CanNotAffordToClaim,
                           "a turn", *transaction));
    purchases->Track(*event, "event-prize-wheel", 1, event->TicketCurrency(), tickets);
    // The player sees only the prize, not the spent tickets.
    for (CurrencyTransactionStep* spent : transaction->FindStepsForType<CurrencyTransactionStep>())
      spent->Cmd_SetSeen(*dispatcher);
  }
  event->AddTrackingData(*transaction);
  // The pull has to come after the loop that marks currency steps as seen. In the other order, a
  // prize paid in currency would be marked too, and the player would not be shown it.
  const TieredGachas_PullResult pull = tieredGachas->Cmd_ClaimNextReward(*prizes, pulls, *transaction);
  Require(pull.Reward, ErrorCodes::SongLeaderboardEvent_InvalidClaimState, nothingLeft);

  // Only songs directly inside a gacha box step count here. The first one's box gives the
  // analytics source for all added songs. Without such a song, or with an empty box id, no source
  // is set.
  const auto songs =
      transaction->FindStepsForTypeWithDirectParentOfType<SongAddedTransactionStep, GachaBoxTransactionStep>();
  if (const std::string box = songs.empty() ? "" : songs.front()->ParentStep->GetAnalyticsItemId(); !box.empty())
    transaction->SetCustomAnalyticSourceForType(TypeOf<SongAddedTransactionStep>(), box);
  transaction->Complete();
  // Here the listeners are told after the transaction is complete, while the three purchases above
  // dispatch their events before that.
  dispatcher->Dispatch(pull);
  dispatcher->Dispatch(LeaderboardEventRewardsClaimedEvent{
      &event->Template(), pull, AuditHelpers::GetBalanceChanges(transaction.get())});
  event->DispatchStateChanged();
  return VexorResult::CreateSuccess();
}

// ---- The box

VexorResult BuyLeaderboardEventBundleBox_VexorAuditCmd::Execute(
    const commands::BuyLeaderboardEventBundleBox_VexorAudit& audit) {
  Require(audit.eventTemplate(), ErrorCodes::ShopLeaderboardEventBundleBox_EventNull,
          "Null leaderboard event template in audit.");
  // The audit can carry another type of event, for which the cast gives null. The message then
  // names the type that was sent.
  const auto* event = As<const Event>(audit.eventTemplate());
  Require(event, ErrorCodes::ShopLeaderboardEventBundleBox_InvalidEventType, "Event ",
          audit.eventTemplate()->Type().name, " is not correct LiveOpsLeaderboardEventTemplate type");
  Beatmaps songs = boxes->GetEligibleBeatmapsInBundle(*event);
  const config::LeaderboardEventBundleSettings& settings = boxes->Settings();
  // A song count below 1 is refused too, because the sale would otherwise take the price and draw
  // no song.
  Require(!songs.empty() && settings.songCount >= 1, ErrorCodes::ShopThemedBoxes_NoMatches,
          "Nothing matched in filter to reward.");
  // Asked once, before the sale, since the answer decides the songs, the price and the flag
  // together. With a cost of 80, the first box costs 0 and sets the flag, and a later one costs
  // 80.
  bool isFirst = boxes->CanGetSongAsFreeFtueSong();
  // This can cut the list down to one song. The first box then gives just that song, even with a
  // song count of 3, because the draw stops when the list is empty.
  if (isFirst) ChooseFirstSong(*event, audit.optionalIntendedBeatmap(), songs);
  // No weight is passed, so all songs left in the list have the same chance, unlike in the themed
  // boxes.
  return sale->Cmd_Buy(
      {.UniqueShopId = purchases->GetBundleShopItem(*event)->UniqueShopId(),
       .Name = Concat("leaderboard-event-bundle-box-", event->id, "-", event->idLabel),
       .Visual = settings.gachaBoxVisuals() ? settings.gachaBoxVisuals()->OpeningVisual : nullptr,
       .Songs = songs,
       .Count = settings.songCount,
       .ExtraRewards = settings.additionalRewards,
       .Currency = settings.boxPurchaseCurrency(),
       .Price = isFirst ? 0 : event->playlistBundleGemCost,
       .Source = RewardSource::LeaderboardEventBundleBox,
       .NameInErrors = "LeaderboardEventBundleBox",
       .FlagToSet = isFirst ? eventSettings->ftureFirstFreeSongGivenFlag() : nullptr},
      ErrorCodes::ShopLeaderboardEventBundleBox_CanNotAfford, audit.timestamp());
}

// Selects the song that the player was looking at, or one that can be played for the event at once.
void BuyLeaderboardEventBundleBox_VexorAuditCmd::ChooseFirstSong(
    const Event& event, config::BeatmapTemplate* intended, Beatmaps& songs) {
  // An intended song outside the list is only logged. The list then stays whole and the songs of
  // the segment are not tried, so the sale draws from all eligible songs.
  if (intended) {
    if (Contains(songs, intended)) songs = {intended};
    else
      Logger::LogCh("PurchasingV2", "Ftue experience trying to give beatmap away that isn't inside event bundle -",
                    intended->idLabel);
    return;
  }
  // Collects the songs of the current segment that are also in the given list, so one that is not
  // eligible can not be picked. If the event is not running or has no segment, nothing is
  // collected and the list stays as it was.
  Beatmaps ofSegment;
  if (const auto* running = events->FindTyped<LiveOpsLeaderboardEvent>(&event); running && running->GetSegmentNow())
    for (const auto& set : running->GetSegmentNow()->beatmaps)
      if (Contains(songs, set.beatmap())) ofSegment.push_back(set.beatmap());
  if (ofSegment.empty()) return;
  VexorRandom random(randoms->GetNextRandomGachaSeed());
  // If 2 of 4 songs in the segment are eligible, one of these 2 is picked and becomes the whole
  // list.
  songs = {ofSegment[std::size_t(random.Range(0, int(ofSegment.size())))]};
}

}  // namespace lumaro::logic
