#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/frontend/songcollection/SongCollectionGameForTests.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/songinfo/grades/ScoreToMedalsBreakdownInfoDialog.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro {

namespace {

using SongListTest = SongCollectionGameTest;

TEST_F(SongListTest, AnOwnSongIsChosenAndAnotherOnlyHeard) {
  Reach("moths", 3);
  Own("ferry");
  Tap("Tabs/Songs");
  Picture("songs");
  EXPECT_TRUE(Listed().starts_with("[Your songs] moths ferry volcano kites ["))
      << "the best, then the new, then by title: " << Listed();
  EXPECT_TRUE(Read(Row("ferry")).ends_with("New"));
  EXPECT_EQ(Read("Heading/Count"), "4 of 20");
  Tap("Grade/Explain");
  Picture("grades");
  EXPECT_TRUE(Shown<ScoreToMedalsBreakdownInfoDialog>());
  PressBack();

  Type("tram");
  Tap(Row("tram"));
  Picture("heard");
  EXPECT_EQ(List().CurrentPreviewingBeatmap(), Beatmap("tram"));
  EXPECT_EQ(Chosen(), "kites");
  Tap("Sort/Direction");
  EXPECT_EQ(FindAll("Art/Heard").size(), 1u) << "also in the new order";

  Tap("Search/Clear");
  Tap(Row("moths"));
  EXPECT_EQ(Chosen(), "moths");
  EXPECT_FALSE(Shown<SongCollectionScreen>());
  EXPECT_EQ(Ask<UserRoostersClient>().SearchCount(logic::UserBeatmaps::GetRoosterQueryForAllSongs()), 0)
      << "nothing is new any more";
}

TEST_F(SongListTest, AfterALookIntoASongsBoxTheMusicIsWhatItWasBefore) {
  const auto heard = [this] {
    const config::SongTemplate* song = Ask<MusicPlayer>().CurrentPlayingSongTemplate();
    return song ? song->idLabel : "";
  };
  Tap("Tabs/Songs");
  Type("tram");
  const std::string before = heard();
  Tap("Buy", 2);
  ASSERT_TRUE(Shown<ShopItemDetailsDialog>());
  EXPECT_NE(heard(), before);
  PressBack();
  EXPECT_EQ(heard(), before);

  Tap(Row("tram"));
  Tap("Buy", 2);
  PressBack();
  EXPECT_EQ(heard(), "tram");
  Tap("Tabs/Events", 2);
  EXPECT_EQ(heard(), "") << "the events have music of their own";
}

TEST_F(SongListTest, ASongFromABoxThatIsBoughtHereIsChosenAndHeard) {
  const config::CurrencyDefinition* gems = Ask<config::GameConfig>().CommonCurrencies->HardCurrency();
  Cheat(vantor::commands::CheatType::Currency, gems->id, 500);
  Tap("Tabs/Songs");
  Type("tram");
  Tap("Buy", 2);
  Tap("Buttons/Buy", 2);
  ASSERT_TRUE(Until([] { return !FindAll("Page/Continue").empty(); }));
  Tap("Page/Continue", 3);
  Picture("songs-bought");
  EXPECT_NE(Chosen(), "kites");
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate()->idLabel, Chosen());
}

TEST_F(SongListTest, ASessionThatIsLostDuringASongCanPutItsRowsAway) {
  Tap("Tabs/Songs");
  Tap("Charts/Deluxe");
  EXPECT_EQ(List().Configs().at(0).Type, SongListItemType::DeluxeNotUnlockedYet);
  Tap("Tabs/Play", 2);
  Tap("Page/Play");
  ASSERT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  Restart();
}

TEST_F(SongListTest, TheListKeepsItsPlaceUntilItsTabIsTappedAgain) {
  auto isAtTop = [] {
    return std::ranges::any_of(
        List().ActiveElements(), [](const auto& row) { return row->Config().Title == "Your songs"; });
  };
  Tap("Tabs/Songs");
  Swipe(*List().Owner(), {0, 500}, 3);
  ASSERT_FALSE(isAtTop());
  Own("ferry");
  Wait(1);
  EXPECT_FALSE(isAtTop()) << "a new song";
  PressBack();
  Tap("Tabs/Songs");
  EXPECT_FALSE(isAtTop()) << "another visit";
  Tap("Tabs/Songs");
  EXPECT_TRUE(isAtTop());
  Tap("Filters/Genres");
  Picture("genres");
  EXPECT_EQ(FindAll("Genres/Genre").size(), 3u);
}

TEST_F(SongListTest, AGenreShowsOnlyItsSongsUntilItIsTappedAgain) {
  Tap("Tabs/Songs");
  const std::string allSongs = Listed();
  Tap("Filters/Genres");
  Tap("Genres/Genre");
  EXPECT_EQ(Read("Filters/Filter"), Read("Genres/Genre"));
  Picture("genre-chosen");
  EXPECT_LT(Listed().size(), allSongs.size());
  Tap("Genres/Genre");
  EXPECT_EQ(Listed(), allSongs);
}

TEST_F(SongListTest, AnotherScreenOpensTheSongsOfAGenre) {
  config::SongTag* dance = nullptr;
  for (config::SongGenreTemplate& genre : Ask<config::GameConfig>().SongGenres)
    if (genre.idLabel == "dance") dance = genre.GenreTag();
  for (const char* jump : {"opens the list", "finds it open"}) {
    Ask<EventBus>().Fire(JumpToSongTagListEvent{{dance}});
    Wait(2);
    EXPECT_TRUE(Shown<SongCollectionScreen>()) << jump;
    EXPECT_EQ(Read("Filters/Filter"), "Dance") << jump;
  }
}

}  // namespace

}  // namespace lumaro
