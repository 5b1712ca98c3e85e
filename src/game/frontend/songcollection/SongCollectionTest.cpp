/*
 * Plays through the song collection in the complete game, by tapping the interface and reading
 * what it shows. The tests cover the switch between songs and cases, the total in the heading, and
 * the path of a deluxe chart through the sections of the list.
 */
#include "engine/ui/Toggle.h"
#include "game/frontend/songcollection/SongCollectionGameForTests.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "model/config/gameplay.h"

namespace lumaro {

namespace {

using SongCollectionTest = SongCollectionGameTest;

TEST_F(SongCollectionTest, TheCasesLieBesideTheSongs) {
  Tap("Tabs/Songs");
  Picture("songs");
  Tap("ShowCases");
  Picture("cases");
  EXPECT_FALSE(FindAll("Cases/List/View/Rows/Grid/Case").empty());
  // The search field belongs to the songs, so it must not be found while the cases are shown.
  EXPECT_TRUE(FindAll("Songs/Search").empty());
  Tap("Cases/Top/Back");
  EXPECT_TRUE(Shown<SongCollectionScreen>()->IsShowingSongList());
}

TEST_F(SongCollectionTest, TheTotalIncludesSongsThatOnlyEventsBring) {
  // Keeps the campaign small. The heading shows the larger of owned and campaign songs as its
  // maximum, so 4 owned songs give "4 of 4" only if the campaign has at most 4.
  for (auto& venue : Ask<config::GameConfig>().Venues) venue.numCampaignSongs = 2;
  Ask<logic::CampaignSongsSystem>().Cmd_ProfileWeightsChanged();
  Own("postcard");
  Tap("Tabs/Songs");
  EXPECT_EQ(Read("Heading/Count"), "4 of 4");
}

TEST_F(SongCollectionTest, ADeluxeChartMovesFromEarnedToBoxedToOwned) {
  Ask<config::GameConfig>().DeluxeModeSettings->FeatureUnlocksAt = nullptr;  // deluxe charts are open from the start
  Ask<logic::DeluxeBeatmaps>().Cmd_NewVenueUnlocked();
  // Both standard charts reach 4, but only moths_pro is owned. So kites_pro has to wait in the
  // boxes, and volcano_pro still needs its standard chart.
  Reach("kites", 4);
  Reach("moths", 4);
  Own("moths_pro");
  Tap("Tabs/Songs");
  Tap("Charts/Deluxe");
  Picture("deluxe");
  EXPECT_TRUE(Listed().starts_with(
      "[Your songs] moths_pro [Waiting in boxes] kites_pro [Reach Beacon on a song, and its deluxe chart goes into your boxes.] "
      "volcano_pro [Win the standard chart first]"))
      << Listed();
  Tap("Explain");
  Picture("deluxe-explained");
  ASSERT_TRUE(Until([] { return CanTap("PlayStandard"); })) << "the explanation closes by itself";
  Tap("PlayStandard");
  EXPECT_EQ(Chosen(), "volcano");

  // The event names no chart type, which means the usual charts. The deluxe choice made above must
  // therefore be undone.
  Ask<EventBus>().Fire(JumpToSongCollectionEvent{});
  Wait(1);
  EXPECT_TRUE(FindAll("Charts/Standard").at(0)->GetComponent<Toggle>()->IsOn()) << "the link changed the list";
  EXPECT_FALSE(FindAll("Charts/Deluxe").at(0)->GetComponent<Toggle>()->IsOn());
}

}  // namespace

}  // namespace lumaro
