/*
 * Builds small songs and checks the notes that come out: tile sizes and neighbours, the places of
 * the stars, the replacement of switch holds, and the event tiles with their points. A test first
 * changes the configuration and adds notes and stars, then calls Start, and after that reads the
 * notes by index in the order of the beatmap. The event tests share a fixture that puts an event
 * into the setup before any of this.
 */
#include <gtest/gtest.h>

#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"
#include "game/rhythmgame/notes/SongForTests.h"
#include "model/config/events.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

// Tests how the notes of a beatmap become the notes of a song.
class BeatmapTest : public testing::Test, public SongForTests {
 protected:
  const InteractionVisualSizeInformation& Tile(int note) { return Note(note).Info().VisualSizeInformation; }
  // Writes one entry for each note: the index of its star, T for an event tile or a dot for
  // neither. A note that is both shows its star.
  std::string Stars() {
    std::string text;
    for (auto& note : notes->Interactions())
      text += note->IsCheckpoint() ? Concat(note->StarIndex()) : note->IsTotaliserEventTile() ? "T" : ".";
    return text;
  }
};

TEST_F(BeatmapTest, TilesOnALaneNeverTouch) {
  game->TopOfFunnelConfig->InteractionSpacingLaneWidthFraction = 0.06f;
  Notes().AddTap(1, 8);
  Notes().AddTap(1, 8.5f);  // 0.25 s later; a normal tile takes 0.48 s
  Notes().AddTap(3, 8.5f);  // on the same beat as its neighbour, so both have the same height
  Notes().AddHold(1, 10, 11);
  // This is 0.1 beats after the hold ends. At 0.5 s per beat that is 0.05 s, so there is hardly
  // any room between the two tiles.
  Notes().AddTap(1, 11.1f);
  Notes().AddTap(2, 16);
  Start();
  EXPECT_LT(Tile(0).VisualEndTimeInSeconds, Tile(1).VisualStartTimeInSeconds);
  EXPECT_LE(Tile(3).VisualEndTimeInSeconds, Tile(4).VisualStartTimeInSeconds);
  EXPECT_EQ(Tile(1).VisualHeightInWorldUnits, Tile(2).VisualHeightInWorldUnits);
  EXPECT_LT(Tile(1).VisualHeightInWorldUnits, Tile(5).VisualHeightInWorldUnits);
  // The last tap has free space around it and gets the full height: 1.2 lanes less the spacing of
  // 0.06 lanes, which is 1.14 lanes.
  EXPECT_NEAR(Tile(5).VisualHeightInWorldUnits, 1.2f * kLane - 0.06f * kLane, 1e-4f);
  for (int i = 0; i < 6; ++i) {
    EXPECT_GT(Tile(i).VisualLengthInSeconds, 0);
    EXPECT_LE(Tile(i).VisualStartTimeInSeconds, Note(i).Info().StartExecuteTime);
    // A tile that is drawn shorter must not become harder to hit, so the hit zone is checked
    // against the 0.48 s of a normal tile, not against the drawn length.
    EXPECT_GE(Note(i).HitZoneEndTime() - Note(i).Info().EndExecuteTime, 0.48) << "at least as tall as an ordinary tile";
  }
  // Notes 1 and 2 both start at beat 8.5 and name each other. Note 5 is alone on its beat, which
  // gives -1.
  EXPECT_EQ(Note(1).Info().AdjacentInteractionId, 2);
  EXPECT_EQ(Note(2).Info().AdjacentInteractionId, 1);
  EXPECT_EQ(Note(5).Info().AdjacentInteractionId, -1);
  const InteractionInfo &onBeat = Note(0).Info(), &offBeat = Note(1).Info();
  EXPECT_TRUE(InteractionInfo::TestIsWholeBeat(onBeat.StartBeatIndex));
  EXPECT_FALSE(InteractionInfo::TestIsWholeBeat(offBeat.StartBeatIndex));
  EXPECT_TRUE(InteractionInfo::TestBeatIsAhead(offBeat.StartBeatIndex, onBeat.StartBeatIndex));
  EXPECT_TRUE(InteractionInfo::TestSongTimesAreTheSame(offBeat.StartExecuteTime, Note(2).Info().StartExecuteTime));
}

TEST_F(BeatmapTest, AStarSitsOnTheLastTapOrHoldBeforeIt) {
  Notes().AddTap(1, 8);
  Notes().AddHold(2, 9, 10);
  Notes().AddFlick(1, 11, config::FlickDirection::Up);
  Notes().AddTap(3, 14);
  // The star at 7 comes before all notes and is dropped. The star at 11.5 passes over the flick at
  // 11 and goes to the hold at 9, and the star at 20 goes to the tap at 14.
  for (float beat : {7.0f, 11.5f, 20.0f}) AddStar(beat);
  Start();
  EXPECT_EQ(Stars(), ".1.2") << "there is nothing before the first star, and flicks carry none";
  // This index differs from the star that a note carries. The tap at 8 carries none but has 1
  // here, as one star lies before it; two stars lie before the tap at 14.
  EXPECT_EQ(Note(0).Info().StarIndex, 1);
  EXPECT_EQ(Note(3).Info().StarIndex, 2);
}

TEST_F(BeatmapTest, SwitchHoldsPlayAsHoldsWhereTheyAreOff) {
  // The fresh flags replace those of the fixture and must be in place before Start creates the
  // notes. The second note has to keep its closing flick when it turns into a hold.
  game->FeatureFlags = New<config::FeatureFlagsConfig>(root);
  Notes().AddSwitchHold({{1, 8}, {2, 10}});
  Notes().AddSwitchHoldSwipe({{1, 12}, {2, 14}}, config::FlickDirection::Up);
  Start();
  EXPECT_TRUE(As<HoldInteraction>(notes->Interactions()[0]));
  EXPECT_TRUE(As<HoldFlickInteraction>(notes->Interactions()[1]));
}

class EventSongTest : public BeatmapTest {
 protected:
  void SetUp() override {
    setup->AssociatedLiveOpsEvent = New<liveopseventconfig::LiveOpsTotaliserEventTemplate>(root);
    game->LiveOpsTotaliserEventSettings = New<config::LiveOpsTotaliserEventSettings>(root);
    auto& settings = *game->LiveOpsTotaliserEventSettings;
    auto count = New<config::IntMinMax>(root);
    count->min = 3;
    count->max = 5;
    settings.tileCountsByStage.Add(count);
    auto points = New<config::IntForScoreType>(root);
    points->ScoreType = ScoreType::APLUS;
    points->Value = 5;
    settings.tapScores.Add(points);
    // An APLUS tap is worth 5 points, and the multiplier of 2 makes a hold worth 10.
    settings.tapVsHoleTileScoreMultiplier = 2;
  }
};

TEST_F(EventSongTest, AHoldPaysAllOfItsPoints) {
  Notes().AddTap(1, 4);  // the first note is never an event tile
  Notes().AddHold(1, 8, 12);
  Start();
  ASSERT_EQ(Stars(), ".T");
  auto* event = container.Resolve<RhythmGameTotaliserEventTilesSystem>();
  auto& hold = Note<HoldInteraction>(1);
  hold.SetScore(NoteMoment::Start, {.points = 100, .type = ScoreType::APLUS});  // 2 x 5 points
  // 10 points over 8 beats give 1 whole point per beat. The last beat adds the remaining 3, so the
  // sum goes from 7 to 10.
  const int expected[] = {1, 2, 3, 4, 5, 6, 7, 10};
  for (int beat = 1; beat <= 8; ++beat) {
    event->Collected({CollectableType::TotaliserEvent, &hold, {}, beat, 8});
    EXPECT_EQ(event->Points, expected[beat - 1]);
  }
  event->Collected({CollectableType::TotaliserEvent, &hold, {}, 3, 8});
  EXPECT_EQ(event->Points, 10) << "a beat that is played again after a pause pays nothing";
  hold.SetScore(NoteMoment::Start, {});
  // Beat 9 has not been played before, so only the empty start score can be the reason that it
  // pays nothing.
  event->Collected({CollectableType::TotaliserEvent, &hold, {}, 9, 9});
  EXPECT_EQ(event->Points, 10) << "a missed start pays nothing";
}

TEST_F(EventSongTest, TilesLieApartFromEachOther) {
  // These are 56 taps, one on each beat, with the lane changing every time. Tiles next to each
  // other in the text are therefore also neighbours in time.
  for (int beat = 4; beat < 60; ++beat) Notes().AddTap(beat % 3 + 1, static_cast<float>(beat));
  Start();
  std::string tiles = Stars();
  auto marked = std::count(tiles.begin(), tiles.end(), 'T');
  EXPECT_TRUE(marked >= 3 && marked <= 5) << tiles;
  EXPECT_EQ(tiles.find("TT"), std::string::npos) << tiles;
}

}  // namespace lumaro
