#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/events/EventsGameForTests.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/beatmaps.h"

namespace lumaro {

namespace {

using ShuffleEvent = EventsTest;

TEST_F(ShuffleEvent, ItsSongsPayMoreSeasonPointsUntilThePlaysAreUsedAndComeAgainTheNextDay) {
  KnowTheGame();
  EnterSeason();
  FillBoxSlots();
  Tap("Tabs/Events", 2);
  auto& event = Running<logic::LiveOpsSongShuffleEvent>();
  event.Template().numPlays = 1;
  ScrollTo("Shuffle");
  Picture("shuffle");
  ASSERT_EQ(FindAll("Bonus").size(), 2u);
  const config::BeatmapTemplate* song = event.Data().pickedBeatmaps()[0];

  Tap("State/SongInfo");
  EXPECT_TRUE(Says("Shuffle/Songs", "Unplayed")) << "the scores";
  EXPECT_EQ(Read("State/SongInfo"), "Season points");
  Picture("shuffle-scores");
  Tap("State/SongInfo");
  EXPECT_TRUE(Says("Shuffle/Songs", "×2")) << "the bonus";
  Tap("Shuffle/Songs/Song", 2);
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate().get(), song->Song());

  Tap("Songs/Song/Play");
  PlayToResults("shuffle");
  const int usual = Ask<logic::UserSeasons>().GetPointsPayoutForSongDifficultyAndGrade(
      logic::GetDifficulty(song), Shown<SongResultsScreen>()->Result()->Grade.get());
  EXPECT_EQ(Read("Page/Rewards/Season"), Concat("+", event.Data().pointsEarned));
  EXPECT_EQ(Read("Rewards/BoxesFull"), "(not there)") << "its songs give no coins";
  Tap("Button_Continue");
  ASSERT_TRUE(Until([this] { return Shown<EventsScreen>() != nullptr; }));
  Wait(1);
  ScrollTo("Shuffle");
  Picture("shuffle-return");
  ASSERT_TRUE(Until([] { return bool(Says("Shuffle/State", "Done for today")); }));
  Wait(1);
  Picture("shuffle-done");
  EXPECT_GT(event.Data().pointsEarned, usual);
  EXPECT_TRUE(Says("Shuffle/State", Concat("Done for today | +", event.Data().pointsEarned)));
  EXPECT_EQ(FindAll("Bonus").size(), 1u) << "the song that was played";

  Tap("More/Season", 3);
  EXPECT_TRUE(Shown<SeasonDialog>());
  PressBack();
  Tap("Tabs/Events", 2);
  ScrollTo("Shuffle");

  Tap("More/Watch", 5);
  Picture("shuffle-again");
  EXPECT_EQ(Ads().shown.back(), "SongChoiceEvent");
  EXPECT_TRUE(Says("Shuffle/State", "Song 2 of 2"));

  SkipTo(event.EventEndTime());
  EXPECT_TRUE(Says("Shuffle/State", "Song 1 of 1"));
  EXPECT_EQ(FindAll("Shuffle").size(), 1u);
}

TEST_F(ShuffleEvent, AfterItsEndThePageOpensOnceWithTheNextOne) {
  Tap("Tabs/Songs", 2);
  SkipTo(Running<logic::LiveOpsSongShuffleEvent>().EventEndTime());
  Tap("Tabs/Events", 0);
  const auto isVisible = [] {
    const auto screens = FindComponents<EventsScreen>();
    return !screens.empty() && screens[0]->GetComponent<CanvasGroup>()->Alpha() > 0;
  };
  ASSERT_TRUE(Until(isVisible) && Until([this] { return Shown<EventsScreen>() != nullptr; }));
  EXPECT_FALSE(Until([&] { return !isVisible(); }, /*patience=*/2));
  EXPECT_TRUE(Says("Shuffle/State", "Song 1 of"));
}

}  // namespace

}  // namespace lumaro
