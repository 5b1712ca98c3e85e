#include "logic/RulesForTests.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserRandoms.h"
#include "logic/profile/UserRoosters.h"
#include "logic/utilities/UserDebugData.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro::logic {

namespace {

// Tests the functions that screens call for the player's own profile and for other profiles.
class PlayerQueriesTest : public PlayerTest {
 protected:
  Ptr<model::BeatmapTO> Played(std::uint32_t song, int score) {
    auto record = New<model::BeatmapTO>(game->root);
    record->template_id = song;
    record->PlayedCount = 1;
    record->HighestScore = New<config::BeatmapScore>(game->root);
    record->HighestScore->absoluteScore = score;
    record->HighestScore->normalizedScore = score / 1000.0;
    return record;
  }
};

TEST_F(PlayerQueriesTest, SongsAreFoundAfterOthersCameAndWent) {
  auto& songs = Ask<UserBeatmaps>();
  profile->beatmaps->beatmaps.Clear();
  const auto owned = [&] {
    std::string ids;
    for (const BeatmapTemplate& song : game->songs->Beatmaps)
      if (const model::BeatmapTO* found = songs.GetOwnedBeatmap(&song)) ids += Concat(found->template_id, " ");
    return ids;
  };
  EXPECT_EQ(owned(), "");
  for (std::uint32_t id : {1, 2}) profile->beatmaps->beatmaps.Add(Played(id, 100));
  EXPECT_EQ(owned(), "1 2 ");
  songs.SubCmd_LockSong(1);
  EXPECT_EQ(owned(), "2 ");
  songs.SubCmd_LockSong(2);
  profile->beatmaps->beatmaps.Add(Played(1, 100));
  EXPECT_EQ(owned(), "1 ") << "as many songs as before";
}

TEST_F(PlayerQueriesTest, MedalsCountForTheChartsOfTheirGrade) {
  const auto& grades = Ask<UserGrades>();
  EXPECT_FALSE(grades.HasAnyMedals());
  Play(1);
  EXPECT_FALSE(grades.HasAnyMedals()) << "a star is none";
  ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
  ASSERT_EQ(Run(End(*game, 1, 950)), 0);
  EXPECT_TRUE(grades.HasAnyMedals());
  EXPECT_FALSE(grades.HasAnyDeluxeMedals());
}

// The songs of another player: one is banned in that player's country, and one is disabled without a ban.
TEST_F(PlayerQueriesTest, AForeignProfileIsScoredByItsOwnCountry) {
  auto ban = New<config::SongBanGroup>(game->root);
  ban->id = "not in France";
  ban->bannedCountries_id = {"fr"};
  game->songs->BanGroups.Add(ban);
  game->songs->Songs[1].banGroup_id = ban->id;
  profile->beatmaps->beatmaps.Clear();
  profile->beatmaps->beatmaps.Add(Played(1, 100));
  profile->beatmaps->beatmaps.Add(Played(2, 20));
  profile->beatmaps->disabledBeatmaps.Add(Played(1, 3));
  profile->beatmaps->disabledBeatmaps.Add(Played(2, 7000));
  const auto total = [&] {
    return UserBeatmaps::CalculateTotalSongsScoreFromProfile(*profile, config::BeatmapVariantType::Regular)
        ->absoluteScore;
  };
  EXPECT_EQ(total(), 123) << "without a country only a ban everywhere counts";
  profile->location = New<model::ProfileLocationDataTO>(game->root);
  profile->location->activeLocalisedCampaignData = New<model::LocalisedCampaignDataTO>(game->root);
  profile->location->activeLocalisedCampaignData->baseLocation = "fr";
  EXPECT_EQ(total(), 103);
  ban->bannedCountries_id.clear();
  ban->blanketBanned = true;
  EXPECT_EQ(total(), 103);
}

TEST_F(PlayerQueriesTest, SkillIsTheAverageOfPlayedSongs) {
  profile->beatmaps->beatmaps.Add(Played(1, 301));
  profile->beatmaps->beatmaps.Add(Played(2, 600));
  const auto rating = Ask<SkillRatingCalculator>().CalculateSkillRatingForPlayerBeatmaps(nullptr);
  EXPECT_EQ(rating->Score->absoluteScore, 450) << "cut, and without the song that was never played";
  EXPECT_DOUBLE_EQ(rating->Score->normalizedScore, 0.4505);
  EXPECT_EQ(BeatmapTOExtensions::GetHighestScoreOrDefault(nullptr), nullptr);
}

TEST_F(PlayerQueriesTest, ADisabledSongIsRemovedByItsPlace) {
  Saved();
  profile->beatmaps->disabledBeatmaps.Add(Played(1, 1));
  profile->beatmaps->disabledBeatmaps.Add(Played(2, 1));
  Ask<UserBeatmaps>().SubCmd_RemoveDisabledSongAt(2);
  EXPECT_EQ(profile->beatmaps->disabledBeatmaps.size(), 2u);
  Ask<UserBeatmaps>().SubCmd_RemoveDisabledSongAt(0);
  ASSERT_EQ(profile->beatmaps->disabledBeatmaps.size(), 1u);
  EXPECT_EQ(profile->beatmaps->disabledBeatmaps[0].template_id, 2u);
}

TEST_F(PlayerQueriesTest, DatesAreFoundNewestFirst) {
  auto& roosters = Ask<UserRoosters>();
  for (const char* key : {"sf_1", "nd_1", "sf_2"}) roosters.Cmd_MarkSeenDated(key, clock->Now());
  std::string found;
  for (const auto* date : roosters.SearchSeenDate({"sf_", /*OpenEnded=*/true})) found += date->key + " ";
  EXPECT_EQ(found, "sf_2 sf_1 ");
  EXPECT_TRUE(roosters.SearchSeenDate({""}).empty());
}

TEST_F(PlayerQueriesTest, ManyBadgesRemoveTheOldestButNoStoryIsNewAgain) {
  auto& roosters = Ask<UserRoosters>();
  for (const char* key : {"s_old", "lns_story", "sr_offer"}) roosters.Cmd_Add({key});
  for (std::uint32_t song = 0; song < 98; ++song) roosters.Cmd_Add({Concat("rb_", song)});
  EXPECT_EQ(roosters.QueryStrings().size(), UserRoosters::MaxRecords);
  EXPECT_FALSE(roosters.Contains({"s_old"}));
  for (std::uint32_t song = 98; song < 300; ++song) roosters.Cmd_Add({Concat("rb_", song)});
  for (const char* key : {"lns_story", "sr_offer", "rb_299", "rb_202"}) EXPECT_TRUE(roosters.Contains({key})) << key;
  EXPECT_FALSE(roosters.Contains({"rb_201"}));
}

TEST_F(PlayerQueriesTest, EachChallengedSongIsListedOnce) {
  auto& brags = Ask<UserFriendBrags>();
  for (std::uint32_t song : {2, 1, 2}) {
    auto brag = New<model::FriendBragTO>(game->root);
    brag->id = Concat("brag ", brags.Data().Brags.size());
    brag->beatmap_id = song;
    brag->beaten = song == 1;
    brags.AddBrag(brag);
  }
  EXPECT_EQ(brags.GetBeatmapsFromActiveChallenges(),
            (std::vector{game->songs->GetBeatmapById(2), game->songs->GetBeatmapById(1)}));
}

TEST_F(PlayerQueriesTest, AChallengeStaysForItsDays) {
  game->SwitchOn(&config::FeatureFlagsConfig::SanitiseBrags_id);
  game->config->FriendBragSettings = New<config::FriendBragSettings>(game->root);
  game->config->FriendBragSettings->ExpireBragsAfterDays = 7;
  auto& brags = Ask<UserFriendBrags>();
  Wait(0);
  for (int days : {6, 8}) {
    auto brag = New<model::FriendBragTO>(game->root);
    brag->id = Concat(days, " days old");
    brag->beatmap_id = 1;
    brag->set_date(clock->Now() - TimeSpan::FromHours(days * 24));
    brags.AddBrag(brag);
  }
  brags.Cmd_OnSessionStarted();
  ASSERT_EQ(brags.Data().Brags.size(), 1u);
  EXPECT_EQ(brags.Data().Brags[0].id, "6 days old");
}

TEST_F(PlayerQueriesTest, TheRoadKnowsWhereAVenueOpens) {
  auto& road = Ask<UserStarMilestones>();
  auto& system = Ask<StarMilestonesSystem>();
  config::StarMilestoneTemplate &club = game->config->StarMilestones[0], &arena = game->config->StarMilestones[1];
  EXPECT_EQ(road.GetStarsRequiredForVenue(&game->config->Venues[1]), 2);
  EXPECT_EQ(road.GetStarsRequiredForVenue(nullptr), 0);
  EXPECT_TRUE(UserStarMilestones::IsNewMilestone(&club, &arena));
  EXPECT_FALSE(UserStarMilestones::IsNewMilestone(&club, &club));
  EXPECT_FALSE(UserStarMilestones::IsNewMilestone(nullptr, &club));
  road.Cmd_ForceSetCurrentVenueDueToMigration(game->config->Venues[0]);
  EXPECT_FALSE(system.MilestoneHasNewVenue(&club));
  EXPECT_TRUE(system.MilestoneHasNewVenue(&arena));
}

TEST_F(PlayerQueriesTest, AVenueIsClaimedAgainUntilItIsSeen) {
  auto& road = Ask<StarMilestonesSystem>();
  const auto& claimed = profile->starMilestoneData->claimedMilestones_id;
  road.Cmd_GiveMissedRewards();
  ASSERT_EQ(Run(Start(*game, 1, "play")), 0);
  ASSERT_EQ(Run(End(*game, 1, 700)), 0);
  EXPECT_EQ(claimed, (std::vector{1u, 2u}));
  road.Cmd_GiveMissedRewards();
  EXPECT_EQ(claimed, (std::vector{1u, 2u, 2u})) << "the server counts it twice, too";
  for (auto* step : Ask<UserTransactions>().GetUnseenSteps<VenueUnlockedTransactionStep>())
    Ask<UserTransactions>().MarkTransactionStepSeen(*step);
  road.Cmd_GiveMissedRewards();
  EXPECT_EQ(claimed.size(), 3u);
}

TEST_F(PlayerQueriesTest, DevelopersMayCheat) {
  auto keepSongs = New<commands::Cheat_VexorAudit>(game->root);
  keepSongs->cheat = commands::CheatType::SetKeepSongsNotInCampaign;
  keepSongs->value1 = 1;
  for (bool isDeveloper : {false, true}) {
    *VexorEnvironment::isDebug = isDeveloper;
    EXPECT_EQ(Ask<UserBasicInfo>().CheatingAllowed(), isDeveloper);
    EXPECT_EQ(Run(keepSongs) == 0, isDeveloper);
    EXPECT_EQ(Ask<UserDebugData>().KeepSongsNotInCampaign(), isDeveloper);
  }
}

TEST_F(PlayerQueriesTest, ASeedIsCountedInTheProfile) {
  const int first = Ask<UserRandoms>().GetNextRandomQuestSeed();
  RestartRules();
  EXPECT_EQ(Ask<UserRandoms>().GetNextRandomQuestSeed(), first + 1);
}

}  // namespace

}  // namespace lumaro::logic
