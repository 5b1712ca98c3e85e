#include "logic/friends/LeaderboardNaming.h"

#include <gtest/gtest.h>

namespace lumaro::logic {

// The server keeps its boards under these names.
TEST(LeaderboardNaming, TheServerKnowsTheNames) {
  namespace Names = LeaderboardNamingGenerator;
  using enum config::BeatmapVariantType;
  EXPECT_EQ(Names::GetBeatmapLeaderboardName(1203, 77, 2), "song_1203_77_2");
  EXPECT_EQ(Names::GetGlobalLeaderboardName(Regular, "GB", "US"), "global_GB_US");
  EXPECT_EQ(Names::GetGlobalLeaderboardName(Promode, "GB", "US"), "global_del_GB_US");
  EXPECT_EQ(Names::GetGlobalLeaderboardNameFriends(Regular), "global");
  EXPECT_EQ(Names::GetGlobalLeaderboardNameFriends(Promode), "global_deluxe");
  EXPECT_THROW(Names::GetGlobalLeaderboardNameFriends(config::BeatmapVariantType(2)), InvalidOperationError);
}

}  // namespace lumaro::logic
