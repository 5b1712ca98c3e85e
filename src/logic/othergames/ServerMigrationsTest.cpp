/*
 * Puts a test profile into the state that each migration expects, runs the migration from the
 * container and checks the result through the player's systems. The cases cover which transactions
 * survive, how an old score becomes stars, and a migration that fails until its needs are met.
 */
#include "logic/othergames/ServerMigrations.h"

#include "logic/RulesForTests.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/testing/Fair.h"

namespace lumaro::logic {

namespace {

using ServerMigrationsTest = PlayerTest;

TEST_F(ServerMigrationsTest, OnlyTransactionsThatAnnounceAGradeAreDropped) {
  // The finished song leaves a grade transaction and the reward adds one without a grade step, so
  // a migration that cleared everything would fail the last check.
  ASSERT_EQ(Run(Start(*game, 1, "medal")), 0);
  ASSERT_EQ(Run(End(*game, 1, 950)), 0);
  ASSERT_FALSE(Ask<UserTransactions>().GetSteps<GradeAchievedTransactionStep>().empty());
  Ask<IRewardSystem>().AddRewardFromTemplate(game->Money(5).get(), nullptr)->Complete();
  Ask<DiContainer>().Create<ServerMigrationFromGradesToStars>()->MigrateProfile();
  RestartRules();
  EXPECT_TRUE(Ask<UserTransactions>().GetSteps<GradeAchievedTransactionStep>().empty());
  EXPECT_TRUE(Ask<UserTransactions>().HasUnseenTransactions()) << "the gems wait to be shown";
}

TEST_F(ServerMigrationsTest, AnOldScoreGetsItsStars) {
  model::BeatmapTO& song = profile->beatmaps->beatmaps[0];
  // Played, with a score but no grade: the state that Migrate looks for. The score of 650 has to
  // give grade 2 and so two stars.
  song.PlayedCount = 1;
  song.HighestScore = New<config::BeatmapScore>(game->root);
  song.HighestScore->absoluteScore = 650;
  song.HighestScore->normalizedScore = 0.65;
  EXPECT_TRUE(Ask<DiContainer>().Create<MigrateToStarsAndMedals>()->Migrate().IsSuccessful());
  EXPECT_EQ(song.HighestGrade_id, 2u);
  EXPECT_EQ(Ask<UserGrades>().TotalStarsEarned(), 2);
  EXPECT_FALSE(Ask<UserTransactions>().HasUnseenTransactions());
}

TEST_F(ServerMigrationsTest, AnOldAccountNeedsACardAndAnIcon) {
  Fair{*game};
  auto migration = Ask<DiContainer>().Create<ServerMigrationFromVersion15_0_To16_0>();
  // The same object runs twice. It fails while the account lacks a card or an icon, and succeeds
  // once card 1 is set and icon 2 is unlocked.
  EXPECT_EQ(migration->Migrate().Error, ErrorCodes::FailedToMigrateToVersion16);
  Ask<UserCallingCards>().Cmd_Unlock(1, nullptr, nullptr, RewardSource::Unknown);
  Ask<UserCallingCards>().Cmd_SetCallingCard(1);
  Ask<UserProfileIcons>().Cmd_Unlock(2, nullptr, nullptr, RewardSource::Unknown);
  EXPECT_EQ(migration->Migrate().Error, 0);
  // The test selects no icon itself; 2 is the only one it unlocks.
  EXPECT_EQ(Ask<UserPlayerVisuals>().ProfileIcon()->id, 2u);
}

}  // namespace

}  // namespace lumaro::logic
