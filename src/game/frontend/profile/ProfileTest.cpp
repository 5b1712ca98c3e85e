#include "game/robot/GameForTests.h"
#include "game/text/Lang.h"
#include "logic/campaign/songs/UserBeatmaps.h"

namespace lumaro {

namespace {

using ProfileTest = GameTest;

TEST_F(ProfileTest, CountsWhatThePlayerHasReached) {
  Reach("kites", 3);
  Own("tram");
  Reach("tram", 2);
  const int kites = Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Beatmap("kites"))->HighestScore->absoluteScore;
  const int tram = Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Beatmap("tram"))->HighestScore->absoluteScore;
  Tap("Player/Avatar");
  Picture("profile");
  EXPECT_EQ(Read("Regular/BestNormal"), "Best on Normal | " + Lang::Number(kites).ToString());
  EXPECT_EQ(Read("Regular/BestHard"), "Best on Hard | " + Lang::Number(tram).ToString());
  EXPECT_EQ(Read("Regular/BestExtreme"), "Best on Extreme | –");
  EXPECT_EQ(Read("Regular/Total"), "All scores together | " + Lang::Number(kites + tram).ToString());
  EXPECT_EQ(Read("Collection/Avatars"), "Avatars | 5");
  Tap("Heading/Info");
  Picture("grades");
  EXPECT_TRUE(Read("Content/Grade5").starts_with("Sun | "));
}

}  // namespace

}  // namespace lumaro
