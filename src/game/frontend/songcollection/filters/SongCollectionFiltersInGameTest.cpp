/*
 * Plays through the song collection as a player would, by tapping, typing and going back, and
 * compares the listed rows. It checks what a visit to the screen forgets, the search and the
 * filters, and what it keeps, the order.
 */
#include "game/frontend/songcollection/SongCollectionGameForTests.h"

namespace lumaro {

namespace {

using SongCollectionFiltersInGame = SongCollectionGameTest;

TEST_F(SongCollectionFiltersInGame, TheSearchFindsPiecesOfTitlesAndArtists) {
  Tap("Tabs/Songs");
  const std::string everything = Listed();
  // In turn: capitals, a piece with a space inside, a space at the end, nothing but spaces, and no
  // match.
  const std::pair<const char*, std::string> cases[] = {
      {"VELM", "[Your songs] kites"},
      {"pocket ti", "[Your songs] moths"},
      {"velmora ", "[Your songs] kites"},
      {"   ", everything},
      {"no such song", "[No song found]"}};
  for (const auto& [typed, listed] : cases) {
    Type(typed);
    EXPECT_EQ(Listed(), listed) << typed;
  }
  PressBack();
  Tap("Tabs/Songs");
  EXPECT_EQ(Listed(), everything) << "the search ends with the visit";
}

TEST_F(SongCollectionFiltersInGame, FiltersEndWithTheVisitAndTheOrderStays) {
  for (const char* harder : {"tram", "minnows"}) Own(harder);
  Tap("Tabs/Songs");
  Type("velm");
  Tap("Filters/Filter");
  Tap("Chips/hard");
  Tap("Chips/extreme");
  Picture("filters");
  Tap("Buttons/Done");
  Tap("Sort/By");
  EXPECT_EQ(Read("Sort/By"), "By title");
  EXPECT_TRUE(Listed().starts_with("[Your songs: 2 filters] minnows tram ["))
      << "either difficulty, from A to Z, without the search: " << Listed();
  EXPECT_EQ(Read("Filters/Filter"), "2 filters");

  PressBack();
  Tap("Tabs/Songs");
  // The filters are gone but the order by title is still there. The words are labels and not the
  // titles, so they do not look sorted themselves.
  EXPECT_TRUE(Listed().starts_with("[Your songs] minnows volcano kites tram moths [")) << Listed();
  Tap("Filters/Filter");
  Tap("Chips/hard");
  Tap("Buttons/Done");
  Tap("Sort/Direction");
  EXPECT_TRUE(Listed().starts_with("[Your songs: Hard] tram [")) << Listed();
  Tap("Filters/Filter");
  Tap("Buttons/Clear");
  Tap("Buttons/Done");
  // Exactly the reverse of the five songs above, since the direction was changed.
  EXPECT_TRUE(Listed().starts_with("[Your songs] moths tram kites volcano minnows [")) << "from Z to A: " << Listed();
}

}  // namespace

}  // namespace lumaro
