#include "game/frontend/home/HomeGameForTests.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

namespace {

using PlayNextSong = HomeGameTest;

TEST_F(PlayNextSong, ASongPlayedAgainOffersOneNextSong) {
  config::GameConfig& content = Ask<config::GameConfig>();
  content.FeatureFlags->ShufflePlayResultsFlowPlayNextEnabled_id = content.FeatureFlags->ShufflePlayEnabled_id;
  PlayPerfectly();
  PlayPerfectly("Buttons/Again");
  EXPECT_EQ(FindAll("Another").size(), 1u);
  Picture("next-song");
  Tap("PlayIt", 0);
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  EXPECT_NE(SongThatPlays()->CurrentSongTemplate()->idLabel, "kites");
}

}  // namespace

}  // namespace lumaro
