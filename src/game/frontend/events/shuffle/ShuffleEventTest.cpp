#include "engine/tween/Tweens.h"
#include "game/frontend/events/EventsForTests.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace {

using ShuffleEvent = EventsTest;

TEST_F(ShuffleEvent, ItsSongsPayMoreSeasonPointsUntilThePlaysAreUsedAndComeAgainTheNextDay) {
  EnterSeason();
  Tap("Tabs/Events", 2);
  auto& event = Running<logic::LiveOpsSongShuffleEvent>();
  event.Template().numPlays = 1;
  ScrollTo("Shuffle");
  Picture("shuffle");
  ASSERT_EQ(FindAll("Bonus").size(), 2u);
  const config::BeatmapTemplate* song = event.Data().pickedBeatmaps()[0];

  Tap("Shuffle/Song/Play");
  PlayToResults("shuffle");
  const int usual = Ask<logic::UserSeasons>().GetPointsPayoutForSongDifficultyAndGrade(
      logic::GetDifficulty(song), Shown<SongResultsScreen>()->Result()->Grade.get());
  EXPECT_EQ(Read("Page/Rewards/Season"), Concat("+", event.Data().pointsEarned));
  Tap("Button_Continue");
  ASSERT_TRUE(Until([this] { return Shown<EventsScreen>() != nullptr; }));
  ScrollTo("Shuffle");
  Picture("shuffle-done");
  EXPECT_GT(event.Data().pointsEarned, usual);
  EXPECT_TRUE(Says("Shuffle/State", Concat("Done for today | +", event.Data().pointsEarned)));
  EXPECT_EQ(Read("Top/Season"), Concat(event.Data().pointsEarned)) << "they have flown into the counter";
  EXPECT_EQ(FindAll("Bonus").size(), 1u) << "the song that was played";

  SkipTo(event.EventEndTime());
  EXPECT_TRUE(Says("Shuffle/State", "Song 1 of 1"));
  EXPECT_EQ(FindAll("Shuffle").size(), 1u);
}

}  // namespace

}  // namespace lumaro
