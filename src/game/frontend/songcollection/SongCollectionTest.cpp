#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/songcollection/list/SongCollection_SongListFiller.h"
#include "game/frontend/songcollection/list/SongListSongElement.h"
#include "game/frontend/songcollection/wishlist/SongCollection_WishListFiller.h"
#include "game/robot/GameForTests.h"
#include "game/services/clients/UserRoostersClient.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/profile/UserBeatmaps.h"

namespace lumaro {

class SongCollectionTest : public GameTest {
 protected:
  static SongCollection_SongListFiller& List() { return *FindComponents<SongCollection_SongListFiller>().at(0); }
  static std::string Listed() {  // returns, for example, "[Yours] kites moths [Waiting in boxes] ferry"
    std::string text;
    for (const SongListEntry& entry : List().Configs())
      text += Concat(text.empty() ? "" : " ", entry.Song ? entry.Song->idLabel : "[" + entry.Title + "]");
    return text;
  }
  static SceneObject& Row(std::string_view label) {
    for (const Ref<SongListItem>& row : List().ActiveElements())
      if (row->Config().Song && row->Config().Song->idLabel == label) return *row->Owner();
    throw Error(Concat(label, " is not in view"));
  }
  void Like(std::string_view label) {
    Tap(*Row(label).GetComponent<SongListSongElement>()->HeartSourceLocation()->Owner());
  }
  void Type(std::string_view text) {
    FindAll("Songs/Search").at(0)->GetComponent<InputField>()->SetText(text);
    Wait(0.1f);
  }
  std::string Chosen() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate()->idLabel; }
};

TEST_F(SongCollectionTest, TheCasesLieBesideTheSongs) {
  Tap("Tabs/Songs");
  Picture("songs");
  Tap("ShowCases");
  Picture("cases");
  EXPECT_FALSE(FindAll("Cases/List/View/Rows/Grid/Case").empty());
  EXPECT_TRUE(FindAll("Songs/Search").empty());
  Tap("Cases/Top/Back");
  EXPECT_TRUE(Shown<SongCollectionScreen>()->IsShowingSongList());
}

TEST_F(SongCollectionTest, AnOwnSongIsChosenAndAnotherOnlyHeard) {
  Reach("moths", 3);
  Own("ferry");
  Tap("Tabs/Songs");
  Picture("songs");
  EXPECT_TRUE(Listed().starts_with("[Yours] moths ferry volcano kites ["))
      << "the best, then the new, then by title: " << Listed();
  EXPECT_TRUE(Read(Row("ferry")).ends_with("New"));

  Type("tram");
  Tap(Row("tram"));
  Picture("heard");
  EXPECT_EQ(List().CurrentPreviewingBeatmap(), Beatmap("tram"));
  EXPECT_EQ(Chosen(), "kites");

  Tap("Search/Clear");
  Tap(Row("moths"));
  EXPECT_EQ(Chosen(), "moths");
  EXPECT_FALSE(Shown<SongCollectionScreen>());
  EXPECT_EQ(Ask<UserRoostersClient>().SearchCount(logic::UserBeatmaps::GetRoosterQueryForAllSongs()), 0)
      << "nothing is new any more";
}

TEST_F(SongCollectionTest, TheListKeepsItsPlaceUntilItsTabIsTappedAgain) {
  auto isAtTop = [] {
    return std::ranges::any_of(List().ActiveElements(), [](const auto& row) { return row->Config().Title == "Yours"; });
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
TEST_F(SongCollectionTest, TheSearchFindsPiecesOfTitlesAndArtists) {
  Tap("Tabs/Songs");
  const std::string everything = Listed();
  const std::pair<const char*, std::string> cases[] = {
      {"VELM", "[Yours] kites"},
      {"pocket ti", "[Yours] moths"},
      {"   ", everything},
      {"no such song", "[No song is like that]"}};
  for (const auto& [typed, listed] : cases) {
    Type(typed);
    EXPECT_EQ(Listed(), listed) << typed;
  }
  PressBack();
  Tap("Tabs/Songs");
  EXPECT_EQ(Listed(), everything) << "the search ends with the visit";
}

TEST_F(SongCollectionTest, FiltersEndWithTheVisitAndTheOrderStays) {
  Tap("Tabs/Songs");
  Type("velm");
  Tap("Filters/Filter");
  Tap("Chips/hard");
  Tap("Chips/extreme");
  Tap("Sort/By");
  Picture("filters");
  Tap("Buttons/Done");
  EXPECT_TRUE(Listed().starts_with("[Yours] moths volcano ["))
      << "either difficulty, from Z to A, without the search: " << Listed();
  EXPECT_EQ(Read("Filters/Filter"), "2 filters");

  PressBack();
  Tap("Tabs/Songs");
  EXPECT_TRUE(Listed().starts_with("[Yours] moths kites volcano [")) << Listed();
}

TEST_F(SongCollectionTest, ADeluxeChartMovesFromEarnedToBoxedToOwned) {
  Reach("kites", 4);
  Reach("moths", 4);
  Own("moths_pro");
  Tap("Tabs/Songs");
  Tap("Charts/Deluxe");
  Picture("deluxe");
  EXPECT_TRUE(Listed().starts_with(
      "[Yours] moths_pro [Waiting in boxes] kites_pro [Reach Beacon on a song, and its deluxe chart goes into your boxes] "
      "volcano_pro [Win the standard chart first]"))
      << Listed();
  Tap("Explain");
  Picture("deluxe-explained");
  PressBack();
  Tap("PlayStandard");
  EXPECT_EQ(Chosen(), "volcano");

  Ask<EventBus>().Fire(JumpToSongCollectionEvent{});
  Wait(1);
  EXPECT_TRUE(FindAll("Charts/Standard").at(0)->GetComponent<Toggle>()->IsOn()) << "the link changed the list";
  EXPECT_FALSE(FindAll("Charts/Deluxe").at(0)->GetComponent<Toggle>()->IsOn());
}

TEST_F(SongCollectionTest, AnEmptyPlaceOfTheWishListLeadsToSongsThatCanBeWishedFor) {
  Tap("Tabs/Songs");
  Type("tram");
  Like("tram");
  EXPECT_EQ(Read("ShowWishes"), "0/3") << "the heart is still on its way";
  EXPECT_TRUE(Until([] { return Read("ShowWishes") == "1/3"; }, 3));
  Tap("ShowWishes");
  Picture("wishes");
  EXPECT_EQ(FindAll("Add").size(), 2u);
  Tap("Add");
  EXPECT_EQ(Listed().find("[Yours]"), std::string::npos) << Listed();
  EXPECT_NE(Listed().find("ferry"), std::string::npos);
}

TEST_F(SongCollectionTest, AWishListBoxGetsThePlayerBackWithEnoughWishes) {
  int returned = 0;
  Ask<EventBus>().Fire(JumpToSongCollectionEvent{
      .FilterTypeToSet = config::SongCollectionFilterType::UnownedSongs,
      .OnCloseCustomCallback = {&Ask<EventBus>(), [&returned] { ++returned; }},
      .OnlyShowWishlistRelated = true,
      .OpeningWishlistBox = true});
  Wait(1);
  Like("tram");
  Picture("wish-box");
  PressBack();
  EXPECT_TRUE(Shown<SongCollectionScreen>()) << "the box waits";
  EXPECT_TRUE(FindAll("WishlistBox/Ready").empty());

  Tap("AutoFill");
  Tap("B");
  EXPECT_TRUE(Ask<logic::LikedBeatmapsSystem>().HasEnoughLikedSongsToOpen());
  EXPECT_EQ(returned, 1);

  Tap("Tabs/Songs");
  EXPECT_TRUE(FindAll("WishlistBox").empty()) << "a tab like the others again";
  PressBack();
  EXPECT_EQ(returned, 1);
}

TEST(WishList, AlwaysHasRoomForOneMoreWhileASongIsLeft) {
  const struct {
    int liked, required, unowned, cells;
  } cases[] = {{2, 5, 20, 5}, {5, 5, 20, 6}, {6, 5, 20, 9}, {6, 5, 7, 7}, {0, 0, 0, 0}};
  for (const auto& c : cases)
    EXPECT_EQ(SongCollection_WishListFiller::CountCells(c.liked, c.required, c.unowned, /*songsPerRow=*/3), c.cells)
        << c.liked;
}

}  // namespace lumaro
