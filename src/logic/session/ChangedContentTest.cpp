#include <set>

#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/venues/UserStarMilestoneGachaBoxes.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/session/LostRows.h"
#include "logic/session/SavedReferences.h"
#include "logic/session/SessionSteps.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/UserShopItems.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "logic/testing/Fair.h"
#include "model/vantor.commands/seasons.h"
#include "model/vantor.model/ads.h"

namespace lumaro::logic {

namespace {

// Authors publish new content every week. This player's game was saved with the old one.
class ChangedContentTest : public PlayerTest {
 protected:
  ChangedContentTest() {
    Fair{*game};
    NextSession();
  }
  void NextSession() {
    RestartRules();
    clock->Add(TimeSpan::FromMinutes(10));
    Cmd_SettleLostRows(*profile);
    const auto request = New<commands::StartVexorSessionRequest>(game->root);
    request->set_timestamp(clock->Now());
    for (auto step : SessionSteps()) step(Ask<DiContainer>(), *request, {});
  }
  template <class TRow> static void Remove(Table<TRow>& table, auto id) {
    for (std::size_t i = table.size(); i-- > 0;)
      if (table[i].id == id) table.RemoveAt(i);
  }
  template <class TRow> static void Rename(Table<TRow>& table, auto id, auto newId) {
    const Ptr<TRow> row = DeepCopy(*table.ById(id));
    Remove(table, id);
    row->id = newId;
    table.Add(row);
  }
  Table<BaseLiveOpsEventTemplate>& Events() {
    return game->root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->LiveOpsEvents;
  }
  template <class TRecord> TRecord& StartEvent(std::uint32_t id) {
    auto audit = New<commands::LiveOpsEvent_Start_VexorAudit>(game->root);
    audit->eventToStart_id = id;
    EXPECT_EQ(Run(audit), 0);
    return *Cast<TRecord>(&Ask<UserLiveOpsEvents>().Find(Events().ById(id))->BaseData());
  }
  Ptr<config::TotaliserReward> Reward(int count, int gems) {
    auto reward = New<config::TotaliserReward>(game->root);
    reward->countRequired = count;
    reward->reward = game->Money(gems);
    return reward;
  }
  // Returns the gems that the player gets, or "refused".
  std::string GemsFor(Ptr<VexorCmdAudit> claim) {
    const int before = Gems();
    return Run(claim) == 0 ? std::to_string(Gems() - before) : "refused";
  }
  std::string GemsOfLevel(int level, bool premium) {
    auto claim = New<commands::Season_ClaimLevel_VexorAudit>(game->root);
    claim->levelIndex = level;
    claim->premiumReward = premium;
    return GemsFor(claim);
  }
  std::string GemsOfPoints(int index) {
    auto claim = New<commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit>(game->root);
    claim->game_id = 2;
    claim->rewardIndex = index;
    return GemsFor(claim);
  }
  void ChooseBoxForCards() {  // for rewards
    game->config->GachaBoxSettings->cardRewardGachaBoxVisualTemplate_id = 2;
    game->config->GachaBoxTemplates.ById(2u)->PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  }
  // The player's last session saved a higher price for this case, and cards in it.
  const config::CaseTemplate& SaveCaseBeforeItCostLess(int price, int cards) {
    const config::CaseTemplate& jazz = *game->config->CardBoxes.ById(1u);
    profile->cases->countRequiredToOpenCase[0].count = price;
    auto saved = New<model::CaseAndCountTO>(game->root);
    saved->caseTemplate_id = jazz.id;
    saved->count = cards;
    profile->cases->cards.Add(saved);
    return jazz;
  }
  void AddMilestone(std::uint32_t id, int stars, Ptr<config::BaseRewardTemplate> reward) {
    auto milestone = New<config::StarMilestoneTemplate>(game->root);
    milestone->id = id;
    milestone->starsRequired = stars;
    milestone->reward = reward;
    game->config->StarMilestones.Add(milestone);
  }
};

// A new reference in a saved record needs its line in SavedReferences.cpp.
TEST(SavedReferencesTest, EachHasItsAnswer) {
  std::set<const TypeInfo*> known;
  std::set<const SavedReference*> used;
  std::vector<const TypeInfo*> types = {&MyProfileTO::info};
  while (!types.empty()) {
    const TypeInfo* type = types.back();
    types.pop_back();
    if (!type || !IsSavedRecord(*type) || !known.insert(type).second) continue;
    types.push_back(type->base);
    if (type->family) types.insert(types.end(), type->family->subTypes.begin(), type->family->subTypes.end());
    for (const FieldInfo& field : type->fields) {
      if (field.kind == FieldKind::Item) types.push_back(field.item);
      if (!field.database) continue;
      const SavedReference* saved = FindSavedReference(*type, field);
      EXPECT_TRUE(saved) << type->ShortName() << "." << field.name;
      used.insert(saved);
    }
  }
  for (const SavedReference& saved : SavedReferences())
    EXPECT_TRUE(used.contains(&saved)) << saved.record << "." << saved.field << " does not exist";
}

TEST_F(ChangedContentTest, StarsAndVenueSurviveNewIds) {
  ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
  ASSERT_EQ(Run(End(*game, 1, 650)), 0);
  ASSERT_EQ(Ask<UserStarMilestones>().CurrentVenue()->id, 2u);
  for (std::uint32_t rank : {1, 2, 3}) Rename(game->config->Grades, rank, rank + 10);
  Rename(game->config->Venues, 2u, 12u);
  Cast<config::VenueRewardTemplate>(game->config->StarMilestones.ById(2u)->reward.get())->Venue_id = 12;
  NextSession();
  EXPECT_EQ(Ask<UserGrades>().TotalStarsEarned(), 2);
  EXPECT_EQ(profile->beatmaps->beatmaps[0].HighestGrade_id, 12u);
  EXPECT_EQ(Ask<UserStarMilestones>().CurrentVenue()->id, 12u);
}

TEST_F(ChangedContentTest, AVenueWithANewIdStaysIfAnotherOneComesInFrontOfIt) {
  ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
  ASSERT_EQ(Run(End(*game, 1, 650)), 0);
  auto added = DeepCopy(*game->config->Venues.ById(1u));
  added->id = 3;
  game->config->Venues.Add(added);
  auto reward = New<config::VenueRewardTemplate>(game->root);
  reward->Venue_id = 3;
  AddMilestone(3, /*stars=*/1, reward);
  Rename(game->config->Venues, 2u, 12u);
  Cast<config::VenueRewardTemplate>(game->config->StarMilestones.ById(2u)->reward.get())->Venue_id = 12;
  NextSession();
  EXPECT_EQ(Ask<UserStarMilestones>().CurrentVenue()->id, 12u);
}

TEST_F(ChangedContentTest, AMilestoneThatNeedsMoreStarsGivesItsBoxOnce) {
  auto reward = New<config::GachaBoxRewardTemplate>(game->root);
  reward->GachaBox_id = 1;
  AddMilestone(3, /*stars=*/2, reward);
  NextSession();
  const auto& waiting = Ask<UserStarMilestoneGachaBoxes>().GetBoxData();
  ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
  ASSERT_EQ(Run(End(*game, 1, 650)), 0);
  ASSERT_EQ(waiting.size(), 1u);
  const int songs = Ask<UserBeatmaps>().NumUnlockedSongs();
  game->config->StarMilestones.ById(3u)->starsRequired = 3;
  NextSession();
  EXPECT_EQ(Ask<UserBeatmaps>().NumUnlockedSongs(), songs + 1);
  ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
  ASSERT_EQ(Run(End(*game, 1, 950)), 0);
  for (const int stars : {3, 5}) {
    game->config->StarMilestones.ById(3u)->starsRequired = stars;
    NextSession();
    EXPECT_EQ(Ask<UserBeatmaps>().NumUnlockedSongs(), songs + 1);
    EXPECT_TRUE(Ask<UserStarMilestoneGachaBoxes>().GetBoxData().empty()) << "its songs would be kept from other boxes";
  }
}

TEST_F(ChangedContentTest, ARunningSeasonPaysEachLevelOnce) {
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  profile->seasons->premiumPassActive = true;
  Play(3);
  ASSERT_EQ(GemsOfLevel(1, /*premium=*/false), "5");
  ASSERT_EQ(GemsOfLevel(1, /*premium=*/true), "50");
  auto& levels = game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons[0].levels;
  auto added = DeepCopy(levels[0]);
  added->pointsRequired = 50;
  added->freeReward = game->Money(7);
  added->premiumReward = game->Money(70);
  levels.Insert(1, added);
  NextSession();
  EXPECT_EQ(Ask<UserSeasons>().SeasonPoints(), 180);
  EXPECT_EQ(Ask<UserSeasons>().LevelIndex(), 2);
  EXPECT_EQ(GemsOfLevel(1, /*premium=*/false) + " " + GemsOfLevel(1, /*premium=*/true), "7 70");
  EXPECT_EQ(GemsOfLevel(2, /*premium=*/false) + " " + GemsOfLevel(2, /*premium=*/true), "refused refused");

  for (const int level : {1, 2}) levels[level].migratedID = 90 + level;  // from now on, the level is stored by it
  NextSession();
  levels.RemoveAt(0);
  NextSession();
  EXPECT_EQ(Ask<UserSeasons>().SeasonPoints(), 180);
  EXPECT_EQ(Ask<UserSeasons>().LevelIndex(), 1);
  for (const int level : {0, 1}) EXPECT_EQ(GemsOfLevel(level, /*premium=*/true), "refused") << level;
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(9));
  const int gems = Gems();
  levels.RemoveAt(0);
  NextSession();
  EXPECT_EQ(Gems(), gems) << "nothing replaces what was claimed";
}

TEST_F(ChangedContentTest, ARunningPointsEventPaysEachRewardOnce) {
  auto& event = *Cast<liveopseventconfig::LiveOpsTotaliserEventTemplate>(Events().ById(2u));
  event.rewards[1].reward = game->Money(20);
  event.set_refreshDuration(TimeSpan::FromHours(80));
  auto& data = StartEvent<model::LiveOpsTotaliserEventTO>(2);
  Ask<UserCurrencies>().Set(game->config->Currencies.ById(5u), 30, nullptr);
  ASSERT_EQ(GemsOfPoints(0), "1");
  event.rewards.Insert(0, Reward(5, 3));
  event.rewards[2].countRequired = 40;
  event.set_refreshDuration(TimeSpan::FromHours(8));
  NextSession();
  EXPECT_EQ(GemsOfPoints(0), "3") << "it is new";
  EXPECT_EQ(GemsOfPoints(1), "refused") << "it is claimed";
  EXPECT_EQ(GemsOfPoints(2), "20") << "the player had reached it";
  EXPECT_EQ(GemsOfPoints(3), "refused") << "it needs 500 points";
  EXPECT_LE(data.nextRefreshTime(), clock->Now() + TimeSpan::FromHours(8));
}

TEST_F(ChangedContentTest, AReachedRewardThatWasWithdrawnIsReplaced) {
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  StartEvent<model::LiveOpsTotaliserEventTO>(2);
  Play(3);
  Ask<UserCurrencies>().Set(game->config->Currencies.ById(5u), 15, nullptr);
  const int gems = Gems();
  game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons[0].levels[1].freeReward = nullptr;
  NextSession();
  EXPECT_EQ(Gems(), gems + 7);
  Cast<liveopseventconfig::LiveOpsTotaliserEventTemplate>(Events().ById(2u))->rewards.RemoveAt(0);
  NextSession();
  EXPECT_EQ(Gems(), gems + 7 + 7);
  NextSession();
  EXPECT_EQ(Gems(), gems + 7 + 7) << "only once";
}

// A game that was not updated starts the next event, although an author has extended this one. Such a game gives
// nothing then, so the server does it later.
TEST_F(ChangedContentTest, WhatAPointsEventOwesWhenAnotherOneTakesThePointsComesWithTheNextSession) {
  Cast<liveopseventconfig::LiveOpsTotaliserEventTemplate>(Events().ById(2u))->rewards[1].reward = game->Money(20);
  auto next = DeepCopy(*Events().ById(2u));
  next->id = 4;
  Events().Add(next);
  const auto setPoints = [&](int points) {
    Ask<UserCurrencies>().Set(game->config->Currencies.ById(5u), points, nullptr);
  };
  for (const bool endsBefore : {false, true}) {
    SCOPED_TRACE(endsBefore);
    StartOver();
    NextSession();
    StartEvent<model::LiveOpsTotaliserEventTO>(2);
    setPoints(30);
    const int gems = Gems();
    StartEvent<model::LiveOpsTotaliserEventTO>(4);
    EXPECT_EQ(Gems(), gems);
    setPoints(10);
    EXPECT_EQ(GemsOfPoints(0), "1") << "the player has reached it again";
    if (endsBefore) {
      clock->Add(TimeSpan::FromHours(24 * 20));
      auto end = New<commands::LiveOpsEvent_End_VexorAudit>(game->root);
      end->eventToEnd_id = 2;
      ASSERT_EQ(Run(end), 0);
    }
    for (int session = 0; session < 2; ++session) {
      NextSession();
      EXPECT_EQ(Gems(), gems + 1 + 20) << session;
    }
    setPoints(30);
    EXPECT_EQ(GemsOfPoints(1), "refused");
  }
}

TEST_F(ChangedContentTest, APrizeThatCanBeWonOnceIsLeftAfterAnotherOneWasWithdrawn) {
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  const auto& wheel = *Cast<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(Events().ById(3u))->gachaRewards;
  auto& prizes = const_cast<config::TieredGachaRewardsSet&>(wheel).uniqueTier =
      New<config::TieredGachaRewardTier>(game->root);
  for (const int gems : {30, 40}) prizes->rewards.Add(game->Money(gems));
  auto& contest = StartEvent<model::LiveOpsLeaderboardEventTO>(3);
  contest.gachaData->claimedUniqueRewardIndexes = {0};
  prizes->rewards.RemoveAt(0);
  NextSession();
  EXPECT_TRUE(Ask<TieredGachasSystem>().HasAnyUniqueRewardsLeft(wheel, *contest.gachaData));
}

TEST_F(ChangedContentTest, TheShopGivesWhatItOffersNow) {
  const auto coins = [&] {
    const model::ShopItemTO& item = *Ask<UserShopItems>().GetItem(game->config->ShopItems.ById(1u));
    return Cast<model::CurrencyRewardTO>(&item.PreCalculatedRewards->Rewards[0])->Currency->amount;
  };
  ASSERT_EQ(coins(), 100);
  Ask<UserShopItems>().Cmd_PurchasedItem(*game->config->ShopItems.ById(1u), clock->Now(), false);
  auto* sold = Cast<config::InGameCurrencyPurchasableTemplate>(game->config->Purchasables.ById(1u));
  Cast<config::CurrencyRewardTemplate>(&sold->Rewards->Rewards[0])->Amount = 120;
  NextSession();
  EXPECT_EQ(coins(), 120);
  EXPECT_EQ(Ask<UserShopItems>().GetItem(game->config->ShopItems.ById(1u))->TimesPurchased, 1);
}

TEST_F(ChangedContentTest, ABoxThatCouldNotBeFilledIsSoldOnceThereIsANewSong) {
  BeatmapTemplate& newSong = *game->songs->GetBeatmapById(9);
  newSong.availability = config::BeatmapAvailability::NotAvailable;
  for (BeatmapTemplate& song : game->songs->Beatmaps)
    if (&song != &newSong)
      Ask<UnlockSongProcess>().Cmd_UnlockSong(song, config::BeatmapRewardSource::NA, nullptr, nullptr);
  Ask<UserShopItems>().GetItems().Clear();
  NextSession();
  const auto isSold = [&] { return Ask<ShopSystem>().GetShopItemForTemplate(game->config->ShopItems.ById(3u)); };
  EXPECT_FALSE(isSold());
  newSong.availability = config::BeatmapAvailability::InCampaign;
  NextSession();
  EXPECT_TRUE(isSold());
}

// The player has paid for two offers. The store confirms this in the next session, with other content.
TEST_F(ChangedContentTest, APaymentBringsWhatItPromised) {
  game->SwitchOn(&config::FeatureFlagsConfig::ExtraFinalPurchaseCheck_id);
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(40));
  auto& bundles = game->root.GetDb<liveopsbundleconfig::LiveOpsBundleConfig>()->LiveOpsBundles;
  bundles.ById(1u)->pricePoint_id = game->AddStorePrice("bundle");
  auto icon = New<config::ProfileIconRewardTemplate>(game->root);
  icon->profileIcon_id = 3;
  Cast<liveopsbundleconfig::GenericLiveOpsBundleTemplate>(bundles.ById(1u))->rewards.Add(icon);
  auto& totaliser = *Cast<liveopseventconfig::LiveOpsTotaliserEventTemplate>(Events().ById(2u));
  totaliser.boosterShopPricePoint_id = game->AddStorePrice("boosts");
  totaliser.boosterShopRewards.Add(game->Money(7));
  StartEvent<model::LiveOpsTotaliserEventTO>(2);
  NextSession();
  const auto sold = Ask<PurchasingSystemV2>().GetAllPossibleIAPPurchaseDataForSession();
  ASSERT_EQ(sold.size(), 2u);
  for (const auto& purchase : sold) {
    auto start = New<commands::StartIAPPurchase_VexorAudit>(game->root);
    start->purchaseData = purchase;
    ASSERT_EQ(Run(start), 0) << purchase->id;
  }

  Ask<UserProfileIcons>().Cmd_Unlock(3, nullptr, nullptr, RewardSource::Unknown);
  Remove(game->config->SkuMapping, totaliser.boosterShopPricePoint_id);
  Remove(bundles, 1u);
  NextSession();
  const int gems = Gems();
  EXPECT_EQ(Deliver(sold[0]), 0);
  EXPECT_EQ(Gems(), gems + 3 + 40) << "from a bundle that is gone, with an icon that the player has won meanwhile";
  EXPECT_EQ(Deliver(sold[1]), 0);
  EXPECT_EQ(Gems(), gems + 3 + 40 + 7) << "although their price is gone";
}

TEST_F(ChangedContentTest, ARunningEventFollowsItsRow) {
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  auto& contest = StartEvent<model::LiveOpsLeaderboardEventTO>(3);
  StartEvent<model::LiveOpsTotaliserEventTO>(2).totaliserTO->totalPointsCollected = 7;
  contest.leaderboardSegmentIndex = 5;
  contest.leaderboardId = "room";
  contest.leaderboardBeatmap_id = 99;  // it has left the game
  contest.bestScore = New<config::BeatmapScore>(game->root);
  contest.bestScore->absoluteScore = 650;
  const auto tickets = [&] {
    return Ask<UserLiveOpsEvents>().FindTyped<LiveOpsLeaderboardEvent>(Events().ById(3u))->GachaClaimTicketsLeft();
  };
  const int ticketsBefore = tickets();
  auto& places = Cast<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(Events().ById(3u))->rewardTiers;
  places.Add(New<config::PositionAndCount>(game->root));
  places[0].position = 1;
  places[0].count = 4;
  const DateTime later = Events().ById(2u)->endTime() + TimeSpan::FromHours(72);
  Events().ById(2u)->set_endTime(later);
  NextSession();
  const auto* points = Ask<UserLiveOpsEvents>().Find(Events().ById(2u));
  EXPECT_EQ(points->EventEndTime(), later);
  EXPECT_EQ(Cast<model::LiveOpsTotaliserEventTO>(&points->BaseData())->totaliserTO->totalPointsCollected, 7);
  EXPECT_EQ(contest.leaderboardSegmentIndex, -1) << "the player may join with another song";
  EXPECT_EQ(contest.leaderboardId, "");
  EXPECT_EQ(tickets(), ticketsBefore + 4) << "for the score that can no longer be ranked";

  Rename(Events(), 3u, 9u);
  Rename(Events(), 2u, 3u);  // a totaliser has the contest's id now
  NextSession();
  EXPECT_TRUE(Ask<UserLiveOpsEvents>().ActiveEvents().empty());
}

TEST_F(ChangedContentTest, AnEventIsNotPlayedTwiceIfItIsExtendedAfterItsEnd) {
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  StartEvent<model::LiveOpsTotaliserEventTO>(2);
  BaseLiveOpsEventTemplate& event = *Events().ById(2u);
  event.set_endTime(clock->Now() + TimeSpan::FromMinutes(60));
  NextSession();
  Wait(60);
  auto end = New<commands::LiveOpsEvent_End_VexorAudit>(game->root);
  end->eventToEnd_id = event.id;
  ASSERT_EQ(Run(end), 0);
  event.set_endTime(clock->Now() + TimeSpan::FromHours(24));
  NextSession();
  const auto isOffered = [&] {
    return AnyOf(Ask<LiveOpsEventSchedules>().CalculateGamesAtTime(clock->Now()),
                 [&](const LiveOpsEventStartAndEnd& game) { return game.Game == &event; });
  };
  auto start = New<commands::LiveOpsEvent_Start_VexorAudit>(game->root);
  start->eventToStart_id = event.id;
  EXPECT_FALSE(isOffered()) << "its rewards could be won again";
  event.set_startTime(clock->Now());
  EXPECT_TRUE(isOffered()) << "with another start it is another event";
  ASSERT_EQ(Run(start), 0);

  const DateTime secondEnd = event.endTime();
  event.set_startTime(secondEnd);
  event.set_endTime(secondEnd + TimeSpan::FromHours(24));
  Wait(24 * 60);
  ASSERT_EQ(Run(end), 0);
  EXPECT_TRUE(isOffered()) << "although the player was still in the second one when the third began";
  ASSERT_EQ(Run(start), 0);
  Wait(24 * 60);
  ASSERT_EQ(Run(end), 0);
  event.set_endTime(clock->Now() + TimeSpan::FromHours(24));
  EXPECT_FALSE(isOffered());
  EXPECT_EQ(Run(start), 0) << "games of older versions start it again, and must not be refused";
}

TEST_F(ChangedContentTest, ABundleThatWasPaidForIsGivenAsAnotherOneIfItHasLeftTheContent) {
  auto gems = New<model::CurrencyRewardTO>(game->root);
  gems->Currency = CurrencyAmounts::Create(*game->gems, 400);
  auto bundle = New<model::LiveOpsBundleRewardTO>(game->root);
  bundle->liveOpsBundle_id = 1;
  bundle->rewards.Add(gems);
  auto rewards = New<model::BaseRewardCollectionTO>(game->root);
  rewards->Rewards.Add(bundle);
  auto purchase = New<model::IAPPurchaseData>(game->root);
  purchase->id = "bundle";
  purchase->data = New<model::LiveOpsBundlePurchaseDataPayload>(game->root);
  ASSERT_TRUE(Ask<UserPurchasingV2>().Cmd_TrackPurchase(purchase, rewards));
  Remove(game->root.GetDb<liveopsbundleconfig::LiveOpsBundleConfig>()->LiveOpsBundles, 1u);
  NextSession();
  EXPECT_EQ(bundle->liveOpsBundle_id, 2u) << "older games give nothing for a bundle without a row";
  const int before = Gems();
  ASSERT_EQ(Deliver(purchase), 0);
  EXPECT_EQ(Gems(), before + 400);
}

TEST_F(ChangedContentTest, CoinsAndBoxesSurviveNewSlots) {
  auto& slots = profile->campaignGachaBoxSlots->slots;
  ASSERT_EQ(slots.size(), 2u);
  slots[0].currentAmount = 60;
  Rename(game->config->CampaignGachaBoxSlots, 1u, 7u);
  game->config->CampaignGachaBoxesSettings->slots_id = {7, 2};
  NextSession();
  ASSERT_EQ(slots.size(), 2u);
  EXPECT_EQ(slots[0].template_id, 7u);
  EXPECT_EQ(slots[0].currentAmount, 60);

  game->config->CampaignGachaBoxesSettings->slots_id = {2};
  NextSession();
  ASSERT_EQ(slots.size(), 1u);
  EXPECT_EQ(slots[0].currentAmount, 60) << "the coins go to the other slot";
}

TEST_F(ChangedContentTest, CardsOfALostKindBecomeOthers) {
  Rename(game->config->Cards, 1u, 3u);
  Rename(game->config->CardBoxes, 1u, 3u);
  game->config->CardBoxes.ById(3u)->card_id = 3;
  game->config->CaseSettings->allCardBoxes_id = {3};
  game->config->CaseSettings->cardRewardPrimaryReplacement_id = 3;
  auto waiting = New<model::GachaBoxTO>(game->root);
  waiting->cardSelection = New<model::CardSelectionTO>(game->root);
  for (int count : {1, 2}) {
    auto cards = New<model::CardAndCountTO>(game->root);
    cards->card_id = 1;
    cards->count = count;
    waiting->cardSelection->cardOptions.Add(cards);
  }
  profile->videoAds->BonusCardsGachaBoxInProgress = waiting;
  NextSession();
  ASSERT_EQ(waiting->cardSelection->cardOptions.size(), 2u);
  EXPECT_EQ(waiting->cardSelection->cardOptions[1].card()->id, 3u);
  EXPECT_EQ(waiting->cardSelection->cardOptions[1].count, 2);
}

TEST_F(ChangedContentTest, CardsOfAWithdrawnCaseFillANewOne) {
  auto saved = New<model::CaseAndCountTO>(game->root);
  saved->caseTemplate_id = 1;
  saved->count = 2;
  profile->cases->cards.Add(saved);
  Rename(game->config->CardBoxes, 1u, 3u);
  game->config->CardBoxes.ById(3u)->countRequiredToOpenCase = {2, 5};
  game->config->CaseSettings->allCardBoxes_id = {3};
  game->config->CaseSettings->cardRewardPrimaryReplacement_id = 1;
  ChooseBoxForCards();
  NextSession();
  EXPECT_EQ(Ask<UserCases>().GetCardCountForCase(game->config->CardBoxes.ById(3u)), 0);
  EXPECT_EQ(Ask<UserCases>().GetCardCountRequiredToOpenCase(game->config->CardBoxes.ById(3u)), 5);
}

TEST_F(ChangedContentTest, ACaseThatCostsLessOpensAtOnceIfItIsFull) {
  const config::CaseTemplate& jazz = SaveCaseBeforeItCostLess(/*price=*/10, /*cards=*/4);
  ChooseBoxForCards();
  const std::size_t songs = profile->beatmaps->beatmaps.size();
  NextSession();
  EXPECT_EQ(Ask<UserCases>().GetCardCountForCase(&jazz), 1);
  EXPECT_EQ(profile->beatmaps->beatmaps.size(), songs + 1);
}

TEST_F(ChangedContentTest, ACaseThatCostsMuchLessKeepsTheCardsThatItCannotUseYet) {
  for (config::VenueTemplate& venue : game->config->Venues) venue.numCampaignSongs = 2;
  const config::CaseTemplate& jazz = SaveCaseBeforeItCostLess(/*price=*/50, /*cards=*/40);
  ChooseBoxForCards();
  const std::size_t songs = profile->beatmaps->beatmaps.size();
  NextSession();
  const std::size_t openings = profile->beatmaps->beatmaps.size() - songs;
  EXPECT_GT(openings, 0u);
  EXPECT_EQ(Ask<UserCases>().GetCardCountForCase(&jazz) + 3 * int(openings), 40);
}

// The player had to choose a case for a wild card, which has left the game.
TEST_F(ChangedContentTest, CardsThatWaitForAChoiceAreGivenWithoutIt) {
  auto wild = DeepCopy(*game->config->Cards.ById(1u));
  wild->id = 2;
  wild->CaseChoices_id = {1};
  game->config->Cards.Add(wild);
  game->config->CaseSettings->cardRewardPrimaryReplacement_id = 1;
  ChooseBoxForCards();
  auto reward = New<config::CardRewardTemplate>(game->root);
  reward->card_id = 2;
  reward->amount = 2;
  NextSession();
  const Ref<Transaction> won = Ask<IRewardSystem>().CreateTransaction(RewardSource::StarMilestone);
  Ask<IRewardSystem>().AddRewardFromTemplate(reward.get(), won.get());
  won->Complete();
  const auto cards = [&] { return Ask<UserCases>().GetCardCountForCase(game->config->CardBoxes.ById(1u)); };
  NextSession();
  ASSERT_EQ(cards(), 0);
  Remove(game->config->Cards, 2u);
  for (int session = 0; session < 2; ++session) {
    NextSession();
    EXPECT_EQ(cards(), 2) << session;
  }
}

TEST_F(ChangedContentTest, ABoxOfCardsWithANewIdStillGivesCards) {
  game->config->GachaBoxTemplates.ById(2u)->PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  auto waiting = New<model::GachaBoxTO>(game->root);
  waiting->box_id = 2;
  auto& slot = profile->campaignGachaBoxSlots->slots[0];
  slot.gachaBox = waiting;
  slot.currentAmount = slot.requiredAmount;
  Rename(game->config->GachaBoxTemplates, 2u, 12u);
  game->config->GachaBoxSettings->cardRewardGachaBoxVisualTemplate_id = 12;
  game->config->GachaBoxSettings->GachaBoxPriority_id = {12, 1};
  game->config->Config->SongRemovalGachaBoxReward = New<config::GachaBoxRewardTemplate>(game->root);
  game->config->Config->SongRemovalGachaBoxReward->GachaBox_id = 1;
  NextSession();
  EXPECT_EQ(slot.gachaBox->box_id, 12u);
}

TEST_F(ChangedContentTest, AnAdIsPaidAfterAStepBeforeItWasWithdrawn) {
  auto& steps = game->config->TotaliserTemplates.ById(1u)->rewards;  // the song, and 5 gems for the first ad
  steps[0].countRequired = game->config->TotaliserTemplates.ById(1u)->totalCountRequired = 3;
  steps.Add(Reward(2, 9));
  NextSession();
  Ask<AdTotaliserSystem>().Cmd_AdWatched();
  steps.RemoveAt(1);
  NextSession();
  const int gems = Gems();
  Ask<AdTotaliserSystem>().Cmd_AdWatched();
  EXPECT_EQ(Gems(), gems + 9);
}

TEST_F(ChangedContentTest, AnAdIsPaidOnceAlthoughItsStepHasMoved) {
  auto& row = *game->config->TotaliserTemplates.ById(1u);
  row.rewards[0].countRequired = row.totalCountRequired = 6;
  for (const int count : {2, 3}) row.rewards.Add(Reward(count, 9));
  NextSession();
  for (int ad = 0; ad < 4; ++ad) Ask<AdTotaliserSystem>().Cmd_AdWatched();
  row.rewards.RemoveAt(1);
  row.rewards[2].countRequired = 4;
  const int gems = Gems();
  NextSession();
  EXPECT_EQ(Gems(), gems);
}

TEST_F(ChangedContentTest, ThePlayerGoesOnWithTheirRowOfAds) {
  auto& rows = game->config->VideoAdsProfiles.ById("everybody")->AdTotaliserSettings->totalisers_id;
  for (const std::uint32_t id : {2u, 3u}) {
    auto row = DeepCopy(*game->config->TotaliserTemplates.ById(1u));
    row->id = id;
    game->config->TotaliserTemplates.Add(row);
  }
  rows = {2, 1};
  NextSession();
  EXPECT_EQ(Ask<AdTotaliserSystem>().CurrentTotaliser()->id, 1u);
  rows = {2, 3};
  NextSession();
  EXPECT_EQ(Ask<AdTotaliserSystem>().CurrentTotaliser()->id, 3u) << "it has replaced the other one";
  rows = {2};
  NextSession();
  EXPECT_EQ(Ask<AdTotaliserSystem>().CurrentTotaliser()->id, 2u);
  rows = {99, 2, 3};
  NextSession();
  EXPECT_EQ(Ask<AdTotaliserSystem>().CurrentTotaliser()->id, 2u) << "the first one is not in the content";
  profile->adTotaliser->numberOfAdsWatchedInCurrentTotaliser = 1;
  Remove(game->config->TotaliserTemplates, 2u);
  NextSession();
  EXPECT_EQ(Ask<AdTotaliserSystem>().CurrentTotaliser()->id, 3u);
  EXPECT_EQ(profile->adTotaliser->numberOfAdsWatchedInCurrentTotaliser, 1) << "the watched ad still counts";
  rows = {99, 2, 3, 98, 1};
  Ask<AdTotaliserSystem>().Cmd_MoveToNextTotaliser();
  EXPECT_EQ(profile->adTotaliser->currentTotaliser_id, 98u) << "as on phones with older rules";
  NextSession();
  EXPECT_EQ(Ask<AdTotaliserSystem>().CurrentTotaliser()->id, 1u);
}

TEST_F(ChangedContentTest, AShorterRowOfAdsStillGivesTheSong) {
  ASSERT_EQ(profile->adTotaliser->currentTotaliserRewards.size(), 2u);
  profile->adTotaliser->numberOfAdsWatchedInCurrentTotaliser = 1;
  profile->adTotaliser->currentTotaliserRewards[1].collected = true;
  Rename(game->config->VideoAdsProfiles, "everybody", "all");
  game->config->VideoAdsProfilePickers[0].profile_id = "all";
  config::TotaliserTemplate& ads = *game->config->TotaliserTemplates.ById(1u);
  ads.totalCountRequired = ads.rewards[0].countRequired = 1;
  const int songs = Ask<UserBeatmaps>().NumUnlockedSongs();
  NextSession();
  EXPECT_EQ(Ask<UserBeatmaps>().NumUnlockedSongs(), songs + 1);
  EXPECT_EQ(profile->adTotaliser->activeVideoAdsProfileId, "all");
  EXPECT_EQ(profile->adTotaliser->numberOfAdsWatchedInCurrentTotaliser, 0) << "the next one has begun";
}

TEST_F(ChangedContentTest, AProfileThatFitsStaysAsItIs) {
  Play(3);
  const Bytes before = Saved();
  Cmd_SettleLostRows(*profile);
  EXPECT_EQ(ToBytes(*profile), before);
}

}  // namespace

}  // namespace lumaro::logic
