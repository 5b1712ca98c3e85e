#include <set>

#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/rewards/IRewardSystem.h"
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
  auto start = New<commands::LiveOpsEvent_Start_VexorAudit>(game->root);
  start->eventToStart_id = event.id;
  EXPECT_EQ(Run(start), ErrorCodes::LiveOpsEvent_InvalidGameToStart) << "its rewards could be won again";
  event.set_startTime(clock->Now());
  EXPECT_EQ(Run(start), 0) << "with another start it is another event";

  const DateTime secondEnd = event.endTime();
  event.set_startTime(secondEnd);
  event.set_endTime(secondEnd + TimeSpan::FromHours(24));
  Wait(24 * 60);
  ASSERT_EQ(Run(end), 0);
  EXPECT_EQ(Run(start), 0) << "although the player was still in the second one when the third began";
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
