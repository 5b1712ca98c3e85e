/*
 * Chooses the next command or request of a random player from the current profile, systems and
 * game content, and leaves its execution to the caller. Next draws a deed, and a deed that finds
 * nothing to do returns null, so Next draws again. FirstChoice holds back MarkSeen while a box
 * waits for a choice, and ClaimFrom and ClaimFromSeason hold back the commands by which
 * EndOrStartEvent ends an event or a season. All chances come from the caller's generator, so its
 * state decides the course of play.
 */
#pragma once
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/CommandsRegistry.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/testing/Nonsense.h"
#include "model/config/rewards.h"
#include "model/payment.model.h"
#include "model/songconfig.h"
#include "model/vantor.commands/ads.h"
#include "model/vantor.commands/boxes.h"
#include "model/vantor.commands/campaign.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/rewards.h"
#include "model/vantor.commands/seasons.h"
#include "model/vantor.commands/shop.h"
#include "model/vantor.commands/song.h"
#include "model/vantor.model/ads.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

// Plays with the rules alone, in random order. Most commands are those that the screens send, and some are nonsense,
// which the rules must refuse. A player lives as long as the client's session.
class RandomPlayer {
 public:
  RandomPlayer(VexorLegacyClient& client, std::mt19937& random)
      : client(client), root(*client.Settings().Root), random(random) {}

  Ptr<VexorCmdAudit> Next() {
    // The home screen shows unseen rewards at once. Everything else may be left undone for a whole session.
    if (random() % 4 == 0)
      if (auto audit = random() % 2 ? Choose() : MarkSeen()) return audit;
    using Deed = Ptr<VexorCmdAudit> (RandomPlayer::*)();
    static constexpr Deed kDeeds[] = {
        &RandomPlayer::PlaySong, &RandomPlayer::OpenBox,  &RandomPlayer::Claim,           &RandomPlayer::Buy,
        &RandomPlayer::Pay,      &RandomPlayer::UseEvent, &RandomPlayer::EndOrStartEvent, &RandomPlayer::WatchAd,
        &RandomPlayer::Anything};
    // The loop ends because PlaySong returns a command in every state, and a neglected deed blocks
    // just one number.
    while (true) {
      // Numbers 0 to 8 are the deeds in the table, and 9 and 10 mean PlaySong again, so songs get
      // three of the eleven numbers.
      const std::size_t deed = random() % (std::size(kDeeds) + 2);
      if (deed == neglected) continue;
      if (auto audit = deed < std::size(kDeeds) ? (this->*kDeeds[deed])() : PlaySong()) return audit;
    }
  }
  // Without a contest, or one time in four, this is a request with random fields. Otherwise it
  // follows the contest's state: a player in a room asks to end it, and one outside asks to join.
  Ptr<VexorRpcRequest> NextRequest() {
    LiveOpsLeaderboardEvent* contest = Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsLeaderboardEvent>();
    if (!contest || random() % 4 == 0)
      return AnyOf<VexorRpcRequest>([&](auto* kind) { return Registry().GetRpcCommand(kind) != nullptr; });
    if (contest->InAnActiveLeaderboard()) {
      auto end = New<commands::EndShowdown_VexorRpcReq>(root);
      end->game_id = contest->BaseTemplate().id;
      return end;
    }
    auto join = New<commands::JoinShowdown_VexorRpcReq>(root);
    join->game_id = contest->BaseTemplate().id;
    // Without a current segment or its beatmaps, the request goes out with beatmap_id unset.
    if (const auto* segment = contest->GetSegmentNow(); segment && !segment->beatmaps.empty())
      join->beatmap_id = Any(segment->beatmaps).beatmap_id;
    return join;
  }

 protected:
  // ---- Songs and boxes

  Ptr<VexorCmdAudit> PlaySong() {
    const auto& profile = Ask<MyProfileTO>();
    const auto* play = profile.activeRhythmGame.get();
    // A running song must end or continue before another starts. Seven times in eight it ends. The
    // check of song() also protects EndSong, which needs the song's row for its difficulty.
    if (play && play->song()) return random() % 8 ? EndSong(*play) : ContinueSong();
    auto start = New<commands::RhythmGameStarted_VexorAudit>(root);
    // The profile must own at least one beatmap, because Any cannot draw from an empty list.
    start->song_id = Any(profile.beatmaps->beatmaps).template_id;
    start->uniqueId = random() % 8 ? "play" : "";
    // The loop does not stop at a match, so the last active event that accepts the song is the one
    // that counts.
    for (const auto& event : Ask<UserLiveOpsEvents>().ActiveEvents())
      if (event->CanStartSong(*start->song()).IsSuccessful())
        start->associatedLiveOpsEvent_id = event->BaseTemplate().id;
    return start;
  }
  Ptr<VexorCmdAudit> ContinueSong() {
    auto audit = New<commands::ContinueRhythmGame_VexorAudit>(root);
    // Both ranges begin at -1, so the rules also meet negative numbers here.
    audit->starIndex = Between(-1, 2);
    audit->retryCount = Between(-1, 4);
    return audit;
  }
  Ptr<VexorCmdAudit> EndSong(const model::ActiveRhythmGameTO& play) {
    auto end = New<commands::RhythmGameEnded_VexorAudit>(root);
    end->song_id = play.song_id;
    end->associatedLiveOpsEvent_id = play.associatedLiveOpsEvent_id;
    end->maxStreak = Between(0, 90);
    end->eventPoints = Between(0, 20);
    end->resultType = random() % 5 ? commands::SongResultType::TotallyComplete : commands::SongResultType::Quit;
    // A song that was quit carries neither a checkpoint nor a score, so score stays unset.
    if (end->resultType == commands::SongResultType::Quit) return end;
    end->checkpointReached = 5;
    const int most = GradingSystem::GetAbsoluteMaxScoreForDifficulty(Ask<GameConfig>(), GetDifficulty(play.song()));
    end->score = New<config::BeatmapScore>(root);
    // The higher of two draws favours good results: with a maximum of 90,000 the average is about
    // 60,000 instead of 45,000.
    end->score->absoluteScore = std::max(Between(0, most), Between(0, most));
    // The division as double keeps the fraction, so 45,000 of 90,000 gives 0.5.
    end->score->normalizedScore = double(end->score->absoluteScore) / most;
    return end;
  }

  // The slot's state is not looked at, so many of these commands do not fit it and the rules have
  // to refuse them. Starting the countdown and opening each get two of the six numbers, skipping
  // and paying one each.
  Ptr<VexorCmdAudit> OpenBox() {
    switch (random() % 6) {
      case 0: return OnSlot<commands::SkipOpeningOfCampaignGachaBox_VexorAudit>();
      case 1: return OnSlot<commands::PayToForceOpenCampaignGachaBox_VexorAudit>();
      case 2:
      case 3: return OnSlot<commands::StartCountdownOnCampaignGachaBox_VexorAudit>();
      default: return OnSlot<commands::OpenCampaignGachaBox_VexorAudit>();
    }
  }
  // Works for any command with a slotTemplate_id. The slot is drawn from the content and not from
  // the profile.
  template <class TAudit> Ptr<VexorCmdAudit> OnSlot() {
    auto audit = New<TAudit>(root);
    audit->slotTemplate_id = Any(Ask<GameConfig>().CampaignGachaBoxSlots).id;
    return audit;
  }

  // ---- Rewards

  // The boxes from which the player must choose, in the order in which the home screen shows them.
  GachaBoxTransactionStep* FirstChoice() {
    // The first match is returned, and null means that no unseen box needs a choice. Choose and
    // MarkSeen both rely on this, so that they never work on the same state.
    for (auto* step : Ask<UserTransactions>().GetUnseenSteps<GachaBoxTransactionStep>())
      if (HasSongOptions(*step) || BoxTests::PopulatedRewardHasUserInteraction(step->GachaBox())) return step;
    return nullptr;
  }
  static bool HasSongOptions(const GachaBoxTransactionStep& step) {
    // HasSongs comes first, because beatmapSelection is read only after it has agreed.
    return BoxTests::HasSongs(step.GachaBox()) && step.GachaBox()->beatmapSelection->beatmapsAreOptions;
  }
  Ptr<VexorCmdAudit> Choose() {
    const GachaBoxTransactionStep* step = FirstChoice();
    if (!step) return {};
    // A box with song options is answered by a beatmap. Any other box that FirstChoice returns is
    // answered by a card option.
    if (HasSongOptions(*step)) {
      auto choose = New<commands::ChooseBeatmapOption_VexorAudit>(root);
      choose->transactionId = step->Uid();
      choose->beatmapId = Any(step->GachaBox()->beatmapSelection->beatmaps_id);
      return choose;
    }
    auto claim = New<commands::ClaimCards_VexorAudit>(root);
    claim->transactionId = step->Uid();
    // Options count from 0, so three of them give 0 to 2. The box must have at least one.
    claim->claimOption = Between(0, int(step->GachaBox()->cardSelection->cardOptions.size()) - 1);
    // Some options need a further choice. For the others caseOption_id stays unset.
    if (const auto cases = BoxTests::GetWildCardChoicesForOption(step->GachaBox(), claim->claimOption); !cases.empty())
      claim->caseOption_id = Any(cases)->id;
    return claim;
  }
  Ptr<VexorCmdAudit> MarkSeen() {
    // While a box waits for a choice nothing is marked, as otherwise the box could count as seen
    // before the player has chosen.
    if (FirstChoice() || !Ask<UserTransactions>().HasUnseenTransactions()) return {};
    const auto steps = Ask<UserTransactions>().GetUnseenSteps<TransactionStep>();
    // Half of the time a single step is marked, otherwise a whole transaction. A transaction
    // without unseen steps can be marked only as a whole.
    if (!steps.empty() && random() % 2) {
      auto step = New<commands::MarkTransactionStepSeen_VexorAudit>(root);
      step->uids = {Any(steps)->Uid()};
      return step;
    }
    auto seen = New<commands::MarkTransactionSeen_VexorAudit>(root);
    seen->uid = Any(Ask<UserTransactions>().UnSeenTransactions())->TransactionTo->uid;
    return seen;
  }

  // Real claims come first: the season, then the active events in their order. Only if these have
  // nothing ready is a star milestone drawn, whether or not the player has reached it, so this
  // deed never returns null.
  Ptr<VexorCmdAudit> Claim() {
    if (auto claim = ClaimFromSeason()) return claim;
    for (const auto& event : Ask<UserLiveOpsEvents>().ActiveEvents())
      if (auto claim = ClaimFrom(*event)) return claim;
    auto claim = New<commands::ClaimStarMilestone_VexorAudit>(root);
    claim->milestone_id = Any(Ask<UserStarMilestones>().StarMilestones())->id;
    return claim;
  }
  Ptr<VexorCmdAudit> ClaimFromSeason() {
    // Null if no level is left to claim. EndOrStartEvent takes that as leave to change the season.
    const auto reward = Ask<UserSeasons>().FindFirstUnclaimedLevel();
    if (!reward) return {};
    auto claim = New<commands::Season_ClaimLevel_VexorAudit>(root);
    claim->levelIndex = reward->LevelIndex;
    claim->premiumReward = reward->RewardType == UserSeasons::RewardType::Premium;
    return claim;
  }
  // Returns one claim per call, or null if the event has nothing to claim now. Callers repeat the
  // call after each command to collect the rest.
  Ptr<VexorCmdAudit> ClaimFrom(LiveOpsEvent& event) {
    if (const auto* contest = dynamic_cast<LiveOpsLeaderboardEvent*>(&event)) {
      // With 9 tickets and 10 required per pull there is nothing to claim.
      if (contest->GachaClaimTicketsLeft() < contest->TicketsRequiredPerPull()) return {};
      auto spin = New<commands::ClaimLeaderboardEventReward_VexorAudit>(root);
      spin->game_id = event.BaseTemplate().id;
      return spin;
    }
    const auto* totaliser = dynamic_cast<LiveOpsTotaliserEvent*>(&event);
    if (!totaliser) return {};
    for (const int index : totaliser->Progress().FindIndexes(TotaliserProgress::CollectionState::Collectable)) {
      // A reward that must wait is passed over until the event can end. EndOrStartEvent then still
      // finds it here before it sends the end.
      if (totaliser->Progress().MustWait(index) && !event.CanEndEventNow()) continue;
      auto claim = New<commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit>(root);
      claim->game_id = event.BaseTemplate().id;
      claim->rewardIndex = index;
      return claim;
    }
    return {};
  }

  // ---- The shop

  Ptr<VexorCmdAudit> Buy() {
    // An outdated shop is updated before any offer is read, so the offers below belong to the
    // current state.
    if (Ask<ShopSubSystems>().NeedToUpdateSystems()) return New<commands::UpdateShopSystems_VexorAudit>(root);
    const auto offers = Ask<ShopSubSystems>().GetShopItems();
    // One time in four, or if nothing is on offer, the item comes from the content, and the player
    // may not be able to buy it. If the content has no items, ToBuy_id stays unset.
    if (offers.empty() || random() % 4 == 0) {
      auto buy = New<commands::BuyShopItem_VexorAudit>(root);
      if (!Ask<GameConfig>().ShopItems.empty()) buy->ToBuy_id = Any(Ask<GameConfig>().ShopItems).id;
      return buy;
    }
    const ShopPurchaseDataWrapper offer = Any(offers)->PurchaseDataWrapper();
    // A purchase for money is only started here. Pay completes or clears it in a later command,
    // while game currency is spent in one.
    if (offer.IsIAP()) {
      auto start = New<commands::StartIAPPurchase_VexorAudit>(root);
      start->purchaseData = offer.IAPPurchaseData;
      return start;
    }
    auto buy = New<commands::MakeGameCurrencyPurchase_VexorAudit>(root);
    buy->purchaseData = offer.GameCurrencyPurchaseData;
    return buy;
  }
  // The store confirms a purchase, or the player cancels it.
  Ptr<VexorCmdAudit> Pay() {
    const auto& started = Ask<UserPurchasingV2>().GetItems();
    if (started.empty()) return {};
    // The copy separates the command's record from the one in the list of started purchases.
    const Ptr<model::IAPPurchaseData> purchase = DeepCopy(Any(started).Purchase);
    // One purchase in three is cancelled.
    if (random() % 3 == 0) {
      auto clear = New<commands::ClearIAPPurchase_VexorAudit>(root);
      clear->iapPurchaseData = purchase;
      return clear;
    }
    auto complete = New<commands::CompleteIAPPurchase_VexorAudit>(root);
    complete->purchaseData = purchase;
    complete->purchasedProduct = New<payment::model::PurchasedProductTO>(root);
    complete->purchasedProduct->productId = purchase->id;
    // A random number makes it unlikely that two purchases share a receipt.
    complete->purchasedProduct->purchaseId = Concat("receipt ", random());
    return complete;
  }

  // ---- Events, seasons and ads

  Ptr<VexorCmdAudit> UseEvent() {
    const auto& events = Ask<UserLiveOpsEvents>().ActiveEvents();
    if (events.empty()) return {};
    const auto& event = Any(events);
    // An event that can end is left to Claim and EndOrStartEvent.
    if (event->CanEndEventNow()) return {};
    if (const auto* contest = dynamic_cast<LiveOpsLeaderboardEvent*>(event.get())) {
      // Attempts are bought only inside a room, and there half of the time. In all other cases the
      // player buys tickets.
      if (contest->InAnActiveLeaderboard() && random() % 2)
        return InEvent(*event, New<commands::BuyAttemptForLeaderboardEvent_VexorAudit>(root));
      auto buy = New<commands::BuyTicketForLeaderboardEvent_VexorAudit>(root);
      // Without options in the settings spinCount keeps its initial value.
      if (const auto& options = contest->Settings().buySpinCountAndCosts; !options.empty())
        buy->spinCount = Any(options).count;
      return InEvent(*event, buy);
    }
    const auto* totaliser = dynamic_cast<LiveOpsTotaliserEvent*>(event.get());
    if (!totaliser) return {};
    const auto& played = totaliser->Data().playedBeatmaps;
    // A boost needs a song already played, but not the permission to refresh that the two commands
    // below need.
    if (!played.empty() && random() % 3 == 0) {
      auto boost = New<commands::LiveOpsTotaliserEvent_BoostSongPoints_VexorAudit>(root);
      boost->beatmap_id = Any(played).beatmap_id;
      return InEvent(*event, boost);
    }
    const auto& songs = totaliser->Data().playableBeatmaps_id;
    if (!totaliser->CanRefreshSongs()) return {};
    // Without playable songs there is nothing to swap, so a refresh is the only choice.
    if (songs.empty() || random() % 2)
      return InEvent(*event, New<commands::LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAudit>(root));
    auto swap = New<commands::LiveOpsTotaliserEvent_SwapBeatmap_VexorAudit>(root);
    swap->beatmap_id = Any(songs);
    return InEvent(*event, swap);
  }
  // Keeps the concrete command type, so it works for any command with a game_id.
  template <class TAudit> static Ptr<TAudit> InEvent(const LiveOpsEvent& event, Ptr<TAudit> audit) {
    audit->game_id = event.BaseTemplate().id;
    return audit;
  }
  // The screens end an event or a season only after the player has claimed its rewards, and a contest after its room.
  Ptr<VexorCmdAudit> EndOrStartEvent() {
    for (const auto& event : Ask<UserLiveOpsEvents>().ActiveEvents()) {
      const auto* contest = dynamic_cast<LiveOpsLeaderboardEvent*>(event.get());
      // A contest with an open room is passed over even if its time is up. The request from
      // NextRequest has to end the room first.
      if (!event->CanEndEventNow() || (contest && contest->InAnActiveLeaderboard())) continue;
      // One reward is claimed per call, and the end is sent only when none is left. With three
      // collectable rewards, the first three calls claim and the fourth ends the event.
      if (auto claim = ClaimFrom(*event)) return claim;
      auto end = New<commands::LiveOpsEvent_End_VexorAudit>(root);
      end->eventToEnd_id = event->BaseTemplate().id;
      return end;
    }
    // The season follows the same order: unclaimed levels one by one, then the change.
    if (Ask<UserSeasons>().ShouldChangeSeasonNow()) {
      auto claim = ClaimFromSeason();
      return claim ? claim : New<commands::Season_UpdateSeason_VexorAudit>(root);
    }
    // Reached only when no event or season has to end. Nothing here compares today's games with
    // the active events, so the rules must decide whether the drawn one may start.
    const auto today = Ask<LiveOpsEventSchedules>().CalculateGamesAtTime(client.Context().Time().ExecutionTimestamp());
    if (today.empty()) return {};
    auto start = New<commands::LiveOpsEvent_Start_VexorAudit>(root);
    start->eventToStart_id = Any(today).Game->id;
    return start;
  }
  Ptr<VexorCmdAudit> WatchAd() {
    // An ad in progress must end before another starts. Seven in eight are rewarded.
    if (const auto& ads = Ask<MyProfileTO>().videoAds; ads && ads->VideoAdInProgress) {
      auto end = New<commands::EndAdWatch_VexorAudit>(root);
      end->adWasRewarded = random() % 8;
      return end;
    }
    if (random() % 2) return New<commands::WatchAdTotaliserAd_VexorAudit>(root);
    auto start = New<commands::StartAdWatch_VexorAudit>(root);
    // The record is made at depth 0, so the fields of its direct base keep their initial values.
    start->AdInProgress =
        static_cast<model::VideoAdInProgressTO*>(Nonsense(root, random).Make(model::VideoAdInProgressTO::info).get());
    return start;
  }

  Ptr<VexorCmdAudit> Anything() {
    // The filter leaves out commands that would be accepted but that a real player could not send
    // in this state, since they could lose rewards or grant goods that nobody bought.
    return AnyOf<VexorCmdAudit>([&](auto* kind) {
      // The screens run these only after the player has claimed, chosen or seen everything.
      const bool isEnding =
          kind == &commands::LiveOpsEvent_End_VexorAudit::info ||
          kind == &commands::Season_UpdateSeason_VexorAudit::info ||
          kind == &commands::AdTotaliserExpired_VexorAudit::info ||
          kind == &commands::MarkTransactionSeen_VexorAudit::info ||
          kind == &commands::MarkTransactionStepSeen_VexorAudit::info;
      // The store confirms only what was bought, as in Pay.
      const bool isPayment = kind == &commands::CompleteIAPPurchase_VexorAudit::info;
      return !isEnding && !isPayment && Registry().GetAuditCommand(kind);
    });
  }
  // Draws kinds until isKnown accepts one, so it must accept at least one or the loop never ends.
  // The fields are then filled at random.
  template <class TBase> Ptr<TBase> AnyOf(auto isKnown) {
    const TypeInfo* kind = nullptr;
    while (!kind || !isKnown(kind)) kind = Any(TBase::info.family->subTypes);
    return Cast<TBase>(Nonsense(root, random).Make(*kind).get());
  }

  const CommandsRegistry& Registry() const { return client.Settings().GameSetup->GetCommandsRegistry(); }
  // Resolves the system anew at each call, so a deed works on what the client holds now.
  template <class T> T& Ask() { return *client.Context().DiContainer()->Resolve<T>(); }
  // Both ends are included: Between(-1, 2) draws from four numbers, -1 to 2. If most were least -
  // 1, the remainder would be taken by zero.
  int Between(int least, int most) { return least + int(random() % unsigned(most - least + 1)); }
  // The values must not be empty. The return type follows values[0], so a list that returns
  // references gives the element itself and not a copy.
  auto Any(auto&& values) -> decltype(values[0]) { return values[random() % std::size(values)]; }

  // Only a reference is kept, so the client must outlive the player.
  VexorLegacyClient& client;
  DrovikRoot& root;
  std::mt19937& random;
  // Must stay below random, because members are initialized in the order of declaration and this
  // draws from it. The value 0 blocks only PlaySong's first number, so songs are still played.
  const std::size_t neglected = random() % 9;  // the deed that is left undone in this session
};

}  // namespace lumaro::logic
