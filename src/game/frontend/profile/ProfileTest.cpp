#include "game/robot/GameForTests.h"

namespace lumaro {

namespace {

using ProfileTest = GameTest;

TEST_F(ProfileTest, CountsWhatThePlayerHasReached) {
  for (const auto& [song, gradeRank] : {std::pair("kites", 3), {"moths", 2}, {"tram", 2}}) {
    Own(song);
    Reach(song, gradeRank);
  }
  Tap("Player/Avatar");
  Picture("profile");
  const std::string songs = Read("Rows/Regular");
  EXPECT_EQ(songs.substr(songs.find("Owned")),
            "Owned | 4 | Played to the end | – | Total score | 600,000 | "
            "Best on Normal | 300,000 | Best on Hard | 150,000 | Best on Extreme | – | "
            "Average on Normal | 225,000 | Average on Hard | 150,000 | Average on Extreme | –");
  EXPECT_EQ(Read("Rows/Collection"),
            "Collection | Plays | 3 | Avatars | 5 | Banners | 3 | Emotes | 4 | Skins | 2 | Playing since | 26/12/2026");
  Tap("Heading/Info");
  Picture("grades");
  EXPECT_TRUE(Read("Content/Grade5").starts_with("Sun | "));
}

}  // namespace

}  // namespace lumaro
