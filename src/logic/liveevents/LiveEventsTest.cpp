#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/liveevents/ShowdownBotSimulation.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/liveevents/commands/LiveOpsEventCommands.h"
#include "logic/liveevents/commands/ShowdownCommands.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/profile/UserRoosters.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/session/BeatmapAndSongRemovalResolver.h"
#include "logic/shop/offers/EventShops.h"
#include "logic/shop/offers/commands/LeaderboardPurchaseCommands.h"
#include "model/config/events.h"
#include "model/config/flags.h"
#include "model/vantor.commands/seasons.h"

namespace lumaro::logic {

namespace {

// Events of ten minutes during a season. The player has one song.
class LiveEventsTest : public PlayerTest {
 protected:
  LiveEventsTest() {
    game->AddSeason();
    for (auto flag :
         {&config::FeatureFlagsConfig::LiveOpsEventsEnabled_id, &config::FeatureFlagsConfig::LiveOpsTotaliserEvent_id,
          &config::FeatureFlagsConfig::SongLeaderboardLiveOpsEvent_id})
      game->SwitchOn(flag);
    for (std::uint32_t id : {5, 6}) {
      auto currency = New<config::CurrencyDefinition>(game->root);
      currency->id = id;
      game->config->Currencies.Add(currency);
    }
  }
  template <class TEvent> Ptr<TEvent> AddEvent() {
    auto event = New<TEvent>(game->root);
    event->id = 9;
    event->set_startTime(clock->Now());
    event->set_endTime(clock->Now() + TimeSpan::FromMilliseconds(600'000));
    game->root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents.Add(event);
    return event;
  }
  void Begin() {
    Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root));
    auto audit = New<commands::LiveOpsEvent_Start_VexorAudit>(game->root);
    audit->eventToStart_id = 9;
    ASSERT_EQ(Run(audit), 0);
    EXPECT_EQ(Run(audit), ErrorCodes::LiveOpsEvent_InvalidGameToStart) << "the player is in it already";
  }
  int Finish() {
    auto audit = New<commands::LiveOpsEvent_End_VexorAudit>(game->root);
    audit->eventToEnd_id = 9;
    return Run(audit);
  }
  int PlayForEvent(std::optional<int> score, int eventPoints = 0) {
    Ptr<VexorCmdAudit> start = Start(*game, 1, "play"), end = End(*game, 1, score);
    Cast<commands::RhythmGameStarted_VexorAudit>(start.get())->associatedLiveOpsEvent_id = 9;
    Cast<commands::RhythmGameEnded_VexorAudit>(end.get())->eventPoints = eventPoints;
    int refused = Run(start);
    return refused ? refused : Run(end);
  }
  bool IsMet(Ptr<config::RequirementItem> item) {
    auto requirement = New<RequirementTemplate>(game->root);
    requirement->requirements.Add(item);
    return Ask<Requirements>().IsRequirementsMet(requirement.get());
  }
  template <class TAudit> Ptr<TAudit> For() {
    auto audit = New<TAudit>(game->root);
    audit->game_id = 9;
    return audit;
  }
  // An event for points, with one song at a time.
  Ptr<liveopseventconfig::LiveOpsTotaliserEventTemplate> AddTotaliser() {
    auto group = New<config::LiveOpsEventSongSelectionGroup>(game->root);
    group->id = 1;
    game->config->LiveOpsEventSongSelectionGroups.Add(group);
    auto groups = New<config::LiveOpsEventSongSelectionGroupSet>(game->root);
    groups->id = 1;
    groups->selections.Add(New<config::EventSongSelectionGrouping>(game->root));
    groups->selections[0].selectionGroup_id = 1;
    game->config->LiveOpsEventSongSelectionGroupSets.Add(groups);
    game->config->LiveOpsTotaliserEventSettings = New<config::LiveOpsTotaliserEventSettings>(game->root);
    game->config->LiveOpsTotaliserEventSettings->pointsCurrency_id = 5;

    auto event = AddEvent<liveopseventconfig::LiveOpsTotaliserEventTemplate>();
    event->songSelectionCriteria = New<liveopseventconfig::EventSongSelectionCriteria>(game->root);
    event->songSelectionCriteria->selectionGroupSet_id = event->songSelectionCriteria->numSongs = 1;
    return event;
  }
};

TEST_F(LiveEventsTest, AFewSongsOfTheDay) {
  auto event = AddEvent<liveopseventconfig::LiveOpsSongShuffleEventTemplate>();
  event->numSongs = event->numPlays = 2;
  Begin();
  EXPECT_EQ(Ask<UserRoosters>().SearchCount(LiveOpsEvent::GetAnyStartedRoosterWildcardQuery()), 1) << "it is new";
  EXPECT_EQ(PlayForEvent(500), 0);
  EXPECT_EQ(PlayForEvent(500), 0);
  EXPECT_EQ(Ask<UserSeasons>().SeasonPoints(), 120);
  EXPECT_EQ(PlayForEvent(500), ErrorCodes::SongShuffleEvent_CanNotPlaySong);
  EXPECT_EQ(Finish(), ErrorCodes::LiveOpsEvent_InvalidGameToEnd);
  Wait(10);
  EXPECT_EQ(Finish(), 0);
}

TEST_F(LiveEventsTest, AfterAPauseBetweenTwoSeasonsAnEventBeginsAgain) {
  AddEvent<liveopseventconfig::LiveOpsSongShuffleEventTemplate>();
  auto& seasons = game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons;
  seasons[0].set_endTime(clock->Now() + TimeSpan::FromMinutes(3));
  Begin();
  Wait(3);
  EXPECT_EQ(Finish(), 0);
  Wait(1);
  const auto next = DeepCopy(seasons[0]);
  next->id = 2;
  next->set_startTime(clock->Now());
  next->set_endTime(clock->Now() + TimeSpan::FromHours(24));
  seasons.Add(next);
  Begin();
}

TEST_F(LiveEventsTest, ASongThatLeavesTheGameLeavesTheShuffle) {
  AddEvent<liveopseventconfig::LiveOpsSongShuffleEventTemplate>()->numSongs = 1;
  Begin();
  Ptr<model::BeatmapTO> moths = DeepCopy(profile->beatmaps->beatmaps[0]);
  moths->template_id = 2;
  profile->beatmaps->beatmaps.Add(moths);
  game->songs->Songs[0].LegalState = config::LegalState::Internal;
  RestartRules();
  Ask<DiContainer>().Create<BeatmapAndSongRemovalResolver>()->ResolveBeatmapsRemoved();
  EXPECT_EQ(
      Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsSongShuffleEvent>()->Data().pickedBeatmaps_id, std::vector{2u});
}

TEST_F(LiveEventsTest, ARecordIsNotReadAsThatOfAnotherKind) {
  AddEvent<liveopseventconfig::LiveOpsSongShuffleEventTemplate>();
  Begin();
  game->root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents.RemoveAt(0);
  AddEvent<liveopseventconfig::LiveOpsTotaliserEventTemplate>();
  RestartRules();
  EXPECT_TRUE(Ask<UserLiveOpsEvents>().ActiveEvents().empty());
}

TEST_F(LiveEventsTest, RequirementsKnowOfTheShuffle) {
  auto played = New<config::RequireEvent_SongShuffle>(game->root);
  played->requiresActive = YesNoAny::Yes;
  played->numAttemptsComparison = config::ComparisonOperator::GreaterThan;
  auto event = AddEvent<liveopseventconfig::LiveOpsSongShuffleEventTemplate>();
  event->numSongs = event->numPlays = 2;
  EXPECT_FALSE(IsMet(played));
  Begin();
  EXPECT_FALSE(IsMet(played));
  EXPECT_EQ(PlayForEvent(500), 0);
  EXPECT_TRUE(IsMet(played));
}

TEST_F(LiveEventsTest, PointsLeadToRewards) {
  auto event = AddTotaliser();
  game->config->LiveOpsTotaliserEventSettings->secondaryCosmeticsFallbackReward = game->Money(8);
  for (int points : {100, 250}) {
    auto reward = New<config::TotaliserReward>(game->root);
    reward->countRequired = points;
    reward->reward = game->Money(points / 10);
    event->rewards.Add(reward);
  }
  event->rewards.Add(DeepCopy(event->rewards[1]));
  event->rewards[2].reward = New<config::TrackSkinRewardTemplate>(game->root);  // no skin is left to win
  event->boosterShopPricePoint_id = game->AddPrice(10);
  event->boosterShopRewards.Add(game->Money(1, 2));
  auto hasSongs = New<config::RequireEvent_Totaliser>(game->root);
  hasSongs->requiresActive = YesNoAny::Any;
  hasSongs->requiresSongsToPlay = YesNoAny::Yes;
  EXPECT_FALSE(IsMet(hasSongs));
  Begin();
  EXPECT_TRUE(IsMet(hasSongs));
  Ref<IShopItem> offer = Ask<TotaliserEvtBoosterShopSystem>().GetShopItemForEvent(*event);
  GiveGems(10);
  auto greedy = New<commands::MakeGameCurrencyPurchase_VexorAudit>(game->root);
  greedy->purchaseData = DeepCopy(offer->PurchaseDataWrapper().GameCurrencyPurchaseData);
  Cast<model::TotaliserEventBoosterPurchaseDataPayload>(greedy->purchaseData->data.get())
      ->rewards.Add(game->Money(1'000'000));
  EXPECT_NE(Run(greedy), 0) << "more than was on offer";
  EXPECT_EQ(Buy(*offer), 0);
  auto claim = [&](int index) {
    auto audit = For<commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit>();
    audit->rewardIndex = index;
    return Run(audit);
  };
  EXPECT_EQ(claim(0), ErrorCodes::TotaliserEvent_ClaimReward);
  EXPECT_EQ(PlayForEvent(500, 120), 0);
  EXPECT_EQ(claim(0), 0);
  EXPECT_EQ(claim(0), ErrorCodes::TotaliserEvent_ClaimReward);
  EXPECT_EQ(PlayForEvent(500, 120), ErrorCodes::TotaliserEvent_NotPlayableBeatmap) << "a song counts once";
  EXPECT_FALSE(IsMet(hasSongs));
  EXPECT_EQ(Run(For<commands::LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAudit>()), 0);
  auto playedBefore = New<model::BeatmapAndInt>(game->root);
  playedBefore->beatmap_id = 400;
  auto& running = *Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsTotaliserEvent>();
  running.Data().playedBeatmaps.Add(playedBefore);
  EXPECT_FALSE(running.CanRefreshSongs()) << "the list is full, and could stay the same";
  EXPECT_EQ(PlayForEvent(500, std::numeric_limits<int>::max()), 0);
  EXPECT_TRUE(Ask<TotaliserEvtBoosterShopSystem>().GetOfferedItems().empty()) << "all points are collected";
  EXPECT_EQ(claim(1), 0);
  EXPECT_EQ(Gems(), 35);
  const TotaliserProgress& progress = running.Progress();
  EXPECT_EQ(progress.TotalPointsCollected(), 250) << "no more than the last reward needs";
  EXPECT_EQ(Cast<config::CurrencyRewardTemplate>(progress.FindRewardToGive(2).get())->Amount, 8) << "as the list shows";
  EXPECT_EQ(claim(2), 0);
  EXPECT_EQ(Gems(), 43);
}

// One of the player's two songs has the genre of the event.
TEST_F(LiveEventsTest, ASwapCanGiveASongOfAnotherGenre) {
  auto jazz = New<config::SongGenreTemplate>(game->root);
  jazz->id = jazz->GenreTag_id = 1;
  game->config->SongGenres.Add(jazz);
  game->songs->Songs[0].GenreTags_id = {1};
  Ptr<model::BeatmapTO> moths = DeepCopy(profile->beatmaps->beatmaps[0]);
  moths->template_id = 2;
  profile->beatmaps->beatmaps.Add(moths);
  game->config->SongCurationSettings = New<config::SongCurationSettings>(game->root);
  game->config->SongCurationSettings->historyLength = 10;
  game->config->SongCurationSettings->repeatsAllowed = 2;
  auto event = AddTotaliser();
  event->songSelectionCriteria->genres_id = {1};
  event->singleSongSwapGemCost = 5;
  Begin();
  GiveGems(20);
  auto& songs = Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsTotaliserEvent>()->Data().playableBeatmaps_id;
  auto swap = [&] {
    auto audit = For<commands::LiveOpsTotaliserEvent_SwapBeatmap_VexorAudit>();
    audit->beatmap_id = songs.at(0);
    return Run(audit);
  };
  for (std::uint32_t next : {2, 1, 2, 1}) {
    EXPECT_EQ(swap(), 0);
    EXPECT_EQ(songs, std::vector{next});
  }
  GiveGems(5);
  EXPECT_EQ(swap(), ErrorCodes::TotaliserEvent_PayToSwapSongState) << "the draw would give the same song once more";
  EXPECT_EQ(Gems(), 5);
}

class LeaderboardTest : public LiveEventsTest {
 protected:
  LeaderboardTest() {
    // this replaces the command of the small test game
    game->AddCommand<commands::EndShowdown_VexorRpcReq, commands::EndShowdown_VexorRpcResp, EndShowdown_VexorRpcCmd>();
    auto settings = game->config->LiveOpsLeaderboardEventSettings =
        New<config::LiveOpsLeaderboardEventSettings>(game->root);
    settings->botJoinMinWaitSecs = 5;
    settings->botJoinMaxWaitSecs = 20;
    settings->botMinSongDurationMsecs = 20'000;
    settings->botMaxSongDurationMsecs = 40'000;
    settings->botMaxAttempts = 3;
    auto bucket = New<config::LiveOpsLeaderboardEventMatchMakingBucket>(game->root);
    bucket->id = 1;
    bucket->toSkill3dp = bucket->numPlayersMultiplier3dp = bucket->botFillRoomPercentAfterClose3dp = 1000;
    game->config->LiveOpsLeaderboardMatchMakingBuckets.Add(bucket);
    auto bot = New<config::ShowdownBot>(game->root);
    bot->id = 1;
    bot->skillSearchEnd3dp = 1000;
    bot->emoteChance3dp = 300;
    game->config->ShowdownBots.Add(bot);

    event = AddEvent<liveopseventconfig::LiveOpsLeaderboardEventTemplate>();
    event->numAttempts = 1;
    event->numPlayers = 8;
    event->numAiPlayers = 3;
    event->playActiveDurationMsecs = 300'000;
    event->spinTicketCost = CurrencyAmounts::Create(*game->config->GetCurrencyById(6), 1);
    auto segment = New<liveopseventconfig::LiveOpsLeaderboardEventSegement>(game->root);
    segment->beatmaps.Add(New<liveopseventconfig::LiveOpsLeaderboardEventBeatmapSet>(game->root));
    segment->beatmaps[0].beatmap_id = 1;
    event->segments.Add(segment);
    event->rewardTiers.Add(New<config::PositionAndCount>(game->root));
    event->rewardTiers[0].position = event->rewardTiers[0].count = 1;
    event->gachaRewards = New<config::TieredGachaRewardsSet>(game->root);
    event->gachaRewards->repeatableTiers.Add(New<config::TieredGachaRewardTier>(game->root));
    event->gachaRewards->repeatableTiers[0].weight = 1;
    event->gachaRewards->repeatableTiers[0].rewards.Add(game->Money(7));
  }
  int Join() {
    auto request = For<commands::JoinShowdown_VexorRpcReq>();
    request->beatmap_id = 1;
    return Request(request);
  }
  LiveOpsLeaderboardEvent& Running() { return *Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsLeaderboardEvent>(); }
  Ptr<liveopseventconfig::LiveOpsLeaderboardEventTemplate> event;
};

TEST_F(LeaderboardTest, ARoomAndItsPrize) {
  auto leave = [&] { return Request(For<commands::EndShowdown_VexorRpcReq>()); };
  auto turnWheel = [&] { return Run(For<commands::ClaimLeaderboardEventReward_VexorAudit>()); };
  Begin();
  EXPECT_EQ(
      Run(For<commands::BuyAttemptForLeaderboardEvent_VexorAudit>()), ErrorCodes::SongLeaderboardEvent_BuyTicketState);
  ASSERT_EQ(Join(), 0);
  EXPECT_EQ(Join(), ErrorCodes::SongLeaderboardEvent_InvalidJoinState);
  EXPECT_EQ(PlayForEvent(500), 0);
  EXPECT_EQ(PlayForEvent(500), ErrorCodes::SongLeaderboardEvent_CanNotPlaySong);
  EXPECT_EQ(leave(), ErrorCodes::Showdown_InvalidEndState);
  Wait(5);
  EXPECT_EQ(turnWheel(), ErrorCodes::SongLeaderboardEvent_CanNotAffordToClaim);
  EXPECT_EQ(leave(), 0);
  EXPECT_EQ(Running().Data().endedPosition, 1);
  EXPECT_EQ(turnWheel(), 0);
  EXPECT_EQ(Gems(), 7);
}

TEST_F(LeaderboardTest, APlayerWhoGotNoRoomMayTryAgainInTheNextSession) {
  Begin();
  event->playActiveDurationMsecs = -300'000;
  ASSERT_EQ(Join(), ErrorCodes::Showdown_InvalidEndTime);
  event->playActiveDurationMsecs = 300'000;
  EXPECT_EQ(Join(), ErrorCodes::SongLeaderboardEvent_InvalidJoinState);
  Running().Cmd_SessionStarted();
  EXPECT_EQ(Join(), 0);
  Running().Cmd_SessionStarted();
  EXPECT_EQ(Join(), ErrorCodes::SongLeaderboardEvent_InvalidJoinState);
}

TEST_F(LeaderboardTest, AFirstScoreOfZeroIsStored) {
  Begin();
  ASSERT_EQ(Join(), 0);
  EXPECT_EQ(PlayForEvent(0), 0);
  ASSERT_TRUE(Running().Data().bestScore);
  EXPECT_EQ(Running().Data().bestScore->absoluteScore, 0);
}

TEST_F(LeaderboardTest, TheRoomSeesThatAPlayerHasLeftTheSong) {
  Begin();
  ASSERT_EQ(Join(), 0);
  EXPECT_EQ(PlayForEvent(/*score=*/{}), 0);
  EXPECT_EQ(Running().Data().playerStatus->gameStartedTimeMsecs, 0);
  EXPECT_EQ(Running().Data().bestScore, nullptr);
}

TEST_F(LeaderboardTest, TheWheelTakesItsTicketAndGivesItsPrizeInOneTransaction) {
  event->initialTickets = 1;
  Begin();
  ASSERT_EQ(Run(For<commands::ClaimLeaderboardEventReward_VexorAudit>()), 0);
  const auto turns = Ask<UserTransactions>().GetAllTransactions(RewardSource::SongLeaderboardEventWheelPrize);
  ASSERT_EQ(turns.size(), 1u);
  EXPECT_EQ(turns[0]->FindStepsForType<CurrencyTransactionStep>(YesNoAny::Yes).size(), 1u) << "the ticket";
  EXPECT_EQ(turns[0]->FindStepsForType<CurrencyTransactionStep>(YesNoAny::No).size(), 1u) << "the prize";
}

TEST_F(LeaderboardTest, TheNextContestBeginsWithTheTicketsThatCouldNotBeUsed) {
  game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons[0].endTimeMsecs += 86'400'000;
  event->spinTicketCost->amount = 2;
  const struct {
    bool takesPart;
    int tickets, remaining;
  } cases[] = {{.takesPart = true, .tickets = 2, .remaining = 0},
               {.takesPart = true, .tickets = 3, .remaining = 1},
               {.takesPart = false, .tickets = 3, .remaining = 3}};
  for (const auto& c : cases) {
    SCOPED_TRACE(Concat(c.takesPart, " ", c.tickets));
    StartOver();
    Begin();
    if (c.takesPart) ASSERT_EQ(Join(), 0);
    Ask<UserCurrencies>().Increase(Running().TicketCurrency(), c.tickets, nullptr);
    Wait(11);
    ASSERT_EQ(Finish(), 0);
    event->set_startTime(clock->Now());
    event->set_endTime(clock->Now() + TimeSpan::FromMilliseconds(600'000));
    auto next = New<commands::LiveOpsEvent_Start_VexorAudit>(game->root);
    next->eventToStart_id = event->id;
    ASSERT_EQ(Run(next), 0);
    EXPECT_EQ(Running().GachaClaimTicketsLeft(), c.remaining);
  }
}

TEST_F(LeaderboardTest, AContestThatBeginsBeforeTheLastOneHasEndedLeavesItsTickets) {
  event->initialTickets = 1;
  Begin();
  Ask<UserCurrencies>().Increase(Running().TicketCurrency(), 3, nullptr);
  auto next = DeepCopy(*event);
  next->id = 10;
  game->root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents.Add(next);
  auto start = New<commands::LiveOpsEvent_Start_VexorAudit>(game->root);
  start->eventToStart_id = next->id;
  ASSERT_EQ(Run(start), 0);
  EXPECT_EQ(Running().GachaClaimTicketsLeft(), 1 + 3 + 1);
}

TEST_F(LeaderboardTest, ASongThatIsBeingPaidForIsNotGiven) {
  event->segments[0].beatmaps[0].beatmap_id = 2;
  event->segments[0].beatmaps[0].canBuy = true;
  Begin();
  const auto purchase = BeginToPayFor(2);
  auto buy = New<commands::BuySongForLeaderboardEvent_VexorAudit>(game->root);
  buy->beatmap_id = 2;
  EXPECT_EQ(Run(buy), ErrorCodes::SongLeaderboardEvent_SongNotBuyable);
  Ask<UserPurchasingV2>().Cmd_UntrackPurchase(purchase->id);
  EXPECT_EQ(Run(buy), 0);
}

TEST_F(LeaderboardTest, RequirementsFollowTheRoom) {
  using Item = config::RequireEvent_SongLeaderboard;
  using Names = std::vector<std::string>;
  const std::pair<const char*, YesNoAny Item::*> questions[] = {
      {"active", &Item::requiresActive},
      {"in a room", &Item::inActiveLeaderboard},
      {"can spin", &Item::hasClaimableSpins},
      {"waiting", &Item::waitingForNextSegement}};
  const auto met = [&] {
    Names names;
    for (const auto& [name, asked] : questions) {
      auto item = New<Item>(game->root);
      for (const auto& question : questions) (*item).*question.second = YesNoAny::Any;
      (*item).*asked = YesNoAny::Yes;
      if (IsMet(item)) names.push_back(name);
    }
    return names;
  };
  EXPECT_EQ(met(), Names{});
  Begin();
  EXPECT_EQ(met(), Names{"active"});
  ASSERT_EQ(Join(), 0);
  EXPECT_EQ(met(), (Names{"active", "in a room"}));
  EXPECT_EQ(PlayForEvent(500), 0);
  Wait(5);
  ASSERT_EQ(Request(For<commands::EndShowdown_VexorRpcReq>()), 0);
  EXPECT_EQ(met(), (Names{"active", "can spin", "waiting"}));
}

// The phone computes the bots step by step, and the server all at once. Both must get the same result.
TEST_F(LeaderboardTest, BotsAreTheSameForEverybody) {
  Begin();
  ASSERT_EQ(Join(), 0);
  auto room = New<ShowdownTO>(game->root);
  Running().EnsureLatestPlayerDataInShowdownTO(*room);
  const auto& bucket = game->config->LiveOpsLeaderboardMatchMakingBuckets[0];
  auto simulate = [&](int step) {
    auto bots = Ask<DiContainer>().Create<ShowdownBotSimulation>();
    std::map<std::string, std::int64_t> seen;  // as a screen shows them
    bots->Setup(
        Running(), bucket, /*playerScoreChanged=*/{},
        {bots, [&](const ShowdownBotSimulation::Entry& bot) { seen[bot.clide] = bot.status->gameStartedTimeMsecs; }});
    for (int left = 300 - step; left >= 0; left -= step)
      bots->ProgressTill(TimeSpan::FromMilliseconds(left * 1000), *room);
    std::string all;
    for (auto& bot : bots->AiPlayerEntries()) {
      all += Concat(bot->clide, " ", bot->status->gameStartedTimeMsecs, "; ");
      EXPECT_EQ(seen[bot->clide], bot->status->gameStartedTimeMsecs);
    }
    return all;
  };
  EXPECT_EQ(simulate(300), simulate(1));
  EXPECT_NE(simulate(300), "");
}

// The phone and the server may both have to build the room again, after the player's rating has changed.
TEST_F(LeaderboardTest, TheRoomKeepsTheSkillThatThePlayerJoinedWith) {
  auto skill = [&] {
    return Running().EnsureLatestPlayerDataInShowdownTO(*New<ShowdownTO>(game->root)).skillPercent3dp;
  };
  Begin();
  ASSERT_EQ(Join(), 0);
  EXPECT_EQ(skill(), 500) << "nothing is known of a new player";
  EXPECT_EQ(PlayForEvent(100), 0);
  EXPECT_EQ(skill(), 500);
}

TEST_F(LeaderboardTest, BotsWithoutWaitsDoNotHangTheRoom) {
  game->config->LiveOpsLeaderboardEventSettings = New<config::LiveOpsLeaderboardEventSettings>(game->root);
  Begin();
  ASSERT_EQ(Join(), 0);
  EXPECT_EQ(PlayForEvent(500), 0);
  Wait(5);
  EXPECT_THROW(Request(For<commands::EndShowdown_VexorRpcReq>()), InvalidOperationError);
  EXPECT_FALSE(Running().Data().leaderboardEnded);
}

}  // namespace

}  // namespace lumaro::logic
