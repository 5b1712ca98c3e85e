#include "game/startup/LocalSaves.h"

#include "game/robot/GameForTests.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/seasons/UserSeasons.h"
#include "net/hub/GameClock.h"

namespace lumaro {

namespace {

using LocalSavesTest = GameTest;

// Each session continues with the state of the previous ones.
TEST_F(LocalSavesTest, TimeNeverRunsBackwardsAndGoesOnWhileTheGameIsClosed) {
  const DateTime saved = Ask<logic::VexorPlayerData>().LastSavedTime();
  Ask<LocalSaves>().SaveNow();
  const struct {
    const char* clock;
    double hoursShown, hoursInGame;  // since the save
  } sessions[] = {
      {"its battery was empty", -9600, 0}, {"the same clock, three hours later", -9597, 3},
      {"a week later", -9429, 24},         {"right again", 2, 2},
      {"a little behind", -1, 0},          {"far ahead", 9600, 9600}};
  for (const auto& session : sessions) {
    const DateTime start = Ask<LocalSaves>().OpenAndContinueAt(saved + TimeSpan::FromHours(session.hoursShown));
    EXPECT_EQ((start - saved).TotalSeconds(), session.hoursInGame * 3600) << session.clock;
  }
}

TEST_F(LocalSavesTest, OneStartBeforeAllSeasonsEndsNone) {
  Ask<logic::UserSeasons>().Data().premiumPassActive = true;
  Ask<LocalSaves>().SaveNow();
  const auto* season = Ask<logic::UserSeasons>().ActiveSeason();
  ASSERT_TRUE(season);
  *LocalSaves::KeepsDate = false;
  Ask<GameClock>().Add(TimeSpan::FromDays(-9000));
  Restart();
  EXPECT_EQ(Ask<logic::UserSeasons>().ActiveSeason()->id, season->id);
  EXPECT_TRUE(Ask<logic::UserSeasons>().PremiumPassActive());
}

}  // namespace

}  // namespace lumaro
