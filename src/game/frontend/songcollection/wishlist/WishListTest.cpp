#include "game/frontend/songcollection/SongCollectionGameForTests.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "game/frontend/songcollection/wishlist/SongCollection_WishListFiller.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"

namespace lumaro {

namespace {

using WishListTest = SongCollectionGameTest;

TEST_F(WishListTest, AnEmptyPlaceOfTheWishListLeadsToSongsThatCanBeWishedFor) {
  Tap("Tabs/Songs");
  Type("tram");
  Like("tram");
  EXPECT_EQ(Read("ShowWishes"), "0/3") << "the heart is still on its way";
  EXPECT_TRUE(Until([] { return Read("ShowWishes") == "1/3"; }, 3));
  Ask<SongCollectionFilterController>().EnableFilter(config::SongCollectionFilterType::LikedSongs);
  Tap("ShowWishes");
  Picture("wishes");
  EXPECT_EQ(FindAll("Add").size(), 2u);
  Tap("Add");
  EXPECT_EQ(Listed().find("[Your songs]"), std::string::npos) << Listed();
  EXPECT_NE(Listed().find("ferry"), std::string::npos);

  List().GetFlowList()->SetNormalizedPosition({0, 0.5f});
  Wait(0.5f);
  const float place = List().VerticalNormalizedPosition();
  EXPECT_LT(place, 0.9f);
  Tap("ShowWishes");
  Tap("Add");
  EXPECT_NEAR(List().VerticalNormalizedPosition(), place, 0.01f) << "the player goes on where the last wish was";
}

TEST_F(WishListTest, AWishListBoxGetsThePlayerBackWithEnoughWishes) {
  int returned = 0;
  const auto wishForBox = [&] {
    Ask<EventBus>().Fire(JumpToSongCollectionEvent{
        .FilterTypeToSet = config::SongCollectionFilterType::UnownedSongs,
        .OnCloseCustomCallback = {&Ask<EventBus>(), [&returned] { ++returned; }},
        .OnlyShowWishlistRelated = true,
        .OpeningWishlistBox = true});
    Wait(1);
  };
  wishForBox();
  Type("tram");
  Like("tram");
  Picture("wish-box");
  PressBack();
  EXPECT_TRUE(Shown<SongCollectionScreen>()) << "the box waits";
  EXPECT_TRUE(FindAll("WishlistBox/Ready").empty());

  Tap("AutoFill");
  Tap("B");
  EXPECT_TRUE(Ask<logic::LikedBeatmapsSystem>().HasEnoughLikedSongsToOpen());
  EXPECT_EQ(returned, 1);
  wishForBox();
  Tap("WishlistBox/Ready");
  EXPECT_EQ(returned, 2);

  wishForBox();
  Ask<EventBus>().Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsHide});
  Wait(1);
  EXPECT_EQ(returned, 3) << "the box waits for it, whatever has closed the list";

  Tap("Tabs/Songs");
  EXPECT_TRUE(FindAll("WishlistBox").empty()) << "a tab like the others again";
  PressBack();
  EXPECT_EQ(returned, 3);
}

TEST(WishList, AlwaysHasRoomForOneMoreWhileASongIsLeft) {
  const struct {
    int liked, required, unowned, cells;
  } cases[] = {{2, 5, 20, 5}, {5, 5, 20, 6}, {6, 5, 20, 9}, {6, 5, 7, 7}, {0, 0, 0, 0}};
  for (const auto& c : cases)
    EXPECT_EQ(SongCollection_WishListFiller::CountCells(c.liked, c.required, c.unowned, /*songsPerRow=*/3), c.cells)
        << c.liked;
}

}  // namespace

}  // namespace lumaro
