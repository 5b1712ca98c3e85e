/*
 * Plays short songs with simulated fingers and compares what the judge reports with an expected
 * text. A test first adds its notes, then calls Start, moves the time with PlayUntil and acts with
 * Touch, Drag and Lift. Heard returns the reports since its last call, so each call also sets the
 * starting point for the next one. Times in the reports are in milliseconds. Beats last half a
 * second here, so beat 8 is at 4 s.
 */
#include <gtest/gtest.h>

#include "game/rhythmgame/notes/SongForTests.h"

namespace lumaro {

using Flags = config::FeatureFlagsConfig;
using config::FlickDirection;

// GoogleTest creates a new object for each test, so notes, time and reports do not carry over from
// one test to the next.
class NotesTest : public testing::Test, public SongForTests {};

// The game finds the row of a kind by its number.
TEST(NoteKind, EachKindHasItsRow) {
  int number = 0;
  for (const NoteKind& kind : NoteKind::All()) EXPECT_EQ(static_cast<int>(kind.type), number++);
  // After the loop, number is the count of rows. A type with that value and a name would be a kind
  // that was added without a row.
  EXPECT_EQ(EnumName(static_cast<GameInteractionType>(number)), "") << "has no row";
}

// The second tap is due at 6 s and is never touched. It is reported as missed 0.667 s later, which
// is why nothing is heard at 6.6 s.
TEST_F(NotesTest, ATapIsHitOnceOrMissed) {
  Notes().AddTap(2, 8);  // at 4 s
  Notes().AddTap(1, 12);
  AddStar(8);
  Start();
  PlayUntil(3.95);
  EXPECT_TRUE(Touch(Note(0)));
  EXPECT_FALSE(Touch(Note(0))) << "the next note gets it";
  EXPECT_EQ(Heard(), "tap 3950 *1/1");
  EXPECT_EQ(Note(0).Score(), 100);
  PlayUntil(6.6);
  EXPECT_EQ(Heard(), "") << "still to be seen";
  PlayUntil(7);
  EXPECT_EQ(Heard(), "missed 6667") << "when it has left the screen";
  EXPECT_TRUE(judge->visible.empty());

  for (auto& note : notes->Interactions()) note->Reset();  // after a rewind
  // Reset must clear the score as well as the hit, so that the same note can be touched and scored
  // again.
  EXPECT_EQ(Note(0).Score(), 0);
  EXPECT_TRUE(Note(0).IsCheckpoint());
  songTime = 4;
  Tick();
  EXPECT_TRUE(Touch(Note(0)));
  EXPECT_EQ(Heard(), "tap 4000 *1/1");
}

// A visual that fades out for a moment after a hit.
class FadingTile final : public InteractionVisual {
 public:
  // The hit at 4 s completes the logic, but the visual finishes only after 4.2 s. The test looks
  // at 4.19 s and at 5 s to see both states.
  void Tick(double songTime) override { visualComplete = interaction->LogicComplete() && songTime > 4.2; }
  Vec3 GetCollectablePosition(double) override { return {7, 8, 9}; }
};

// A figure on the stage that looks at a star.
class Fan final : public Object, public ICollectableListener {
 public:
  void OnCollectableCollected(double songTime, Vec3 place, int star) override {
    seen += Concat("star ", star, " at ", songTime, " s, ", place.x);
  }
  void OnCollectableMissed(double, Vec3, int star) override { seen += Concat("lost star ", star); }
  std::string seen;
};

TEST_F(NotesTest, ANoteKeepsItsVisualUntilThatHasFinished) {
  Notes().AddTap(1, 8);
  AddStar(8);
  Start();
  judge->tile = SceneObject::Create("tile")->AddComponent<FadingTile>();
  PlayUntil(1.7);
  EXPECT_FALSE(Note().HasVisual()) << "it is not on the screen yet";
  PlayUntil(4);
  const auto fan = New<Fan>();
  Note().AddOnCollectableListener(fan.get());
  Touch(Note());
  // The star's place comes from the visual. The odd position 7, 8, 9 shows that no other position
  // was used.
  EXPECT_EQ(judge->starPlace, Vec3(7, 8, 9));
  EXPECT_EQ(fan->seen, "star 0 at 4 s, 7");
  PlayUntil(4.19);
  EXPECT_TRUE(Note().HasVisual());
  PlayUntil(5);
  EXPECT_FALSE(Note().HasVisual());
  EXPECT_EQ(Heard(), "tap 4000 *1/1 tile returned");
}

// The case of 30, 40 for Right is about 53 degrees off and still counts, whereas 63 degrees does
// not. A failed flick is reported with 4150, the end of its window, although the finger is lifted
// at 4 s.
TEST_F(NotesTest, AFlickWantsItsDirectionAndLength) {
  const struct {
    FlickDirection wanted;
    Vec2 movement;
    const char* heard;
  } cases[] = {
      {FlickDirection::Up, {0, 30}, "flicked 4000"},
      {FlickDirection::Up, {0, 20}, "wrong 4150"},   // the minimum distance is 0.15 inch, which is 22.5 pixels
      {FlickDirection::Up, {60, 30}, "wrong 4150"},  // 63 degrees off
      {FlickDirection::Right, {30, 40}, "flicked 4000"},
      {FlickDirection::Left, {30, 0}, "wrong 4150"},
      {FlickDirection::LeftDown, {0, 40}, "flicked 4000"}};  // diagonal directions are disabled, so this counts as up
  for (std::size_t i = 0; i < std::size(cases); ++i) Notes().AddFlick(1, 8, cases[i].wanted);
  Start();
  PlayUntil(4);
  for (std::size_t i = 0; i < std::size(cases); ++i) {
    EXPECT_TRUE(Touch(Note(static_cast<int>(i))));
    EXPECT_EQ(Heard(), "touched 4000");
    Drag(Note(static_cast<int>(i)), cases[i].movement);
    Lift(Note(static_cast<int>(i)));
    EXPECT_EQ(Heard(), cases[i].heard) << i;
  }
}

TEST_F(NotesTest, AHoldScoresItsBeatsWhileItIsTouched) {
  Notes().AddHold(1, 8, 12);  // from 4 to 6 s, with beats at 4.5, 5, 5.5 and 6 s
  Start();
  PlayUntil(4);
  Touch(Note());
  PlayUntil(5.2);
  Lift(Note());
  EXPECT_EQ(Heard(), "start 4000 beat 5000 beat 5500 end 5200") << "a beat is reported with the time one beat later";
  // The score covers the start and the two beats at 4.5 and 5 s, which were passed before the
  // finger was lifted at 5.2 s.
  EXPECT_EQ(Note().Score(), 120);
  PlayUntil(8);
  EXPECT_EQ(Heard(), "") << "later beats are neither earned nor lost";
}

// The hold ends at 5 s on the perfect line but reaches this finger at about 5.1 s. Nothing may
// therefore end at 5.05 s.
TEST_F(NotesTest, AHoldEndsWhenItsEndReachesTheFinger) {
  Notes().AddHold(1, 8, 10);
  Start();
  PlayUntil(4.1);
  Touch(Note(), {0, -0.75f});  // below the perfect line, where all notes arrive 0.1 s later
  PlayUntil(5.05);
  EXPECT_EQ(Heard(), "start 4100 beat 5000 beat 5500");
  PlayUntil(5.2);
  // Compares only the first digits, so an end from 5100 to 5199 ms passes.
  EXPECT_EQ(Heard().substr(0, 6), "end 51");
}

// The beats at 4.5 and 5 s are lost one by one, each reported one beat later, in addition to the
// miss of the start at 4.667 s.
TEST_F(NotesTest, AMissedHoldLosesAllItsBeats) {
  Notes().AddHold(1, 8, 10);
  Start();
  PlayUntil(8);
  EXPECT_EQ(Heard(), "lost 5000 missed 4667 lost 5500");
}

TEST_F(NotesTest, FeatureFlagsDecideOnBeatsNearTheEnd) {
  const struct {
    void (Flags::*flag)(config::FeatureFlagGroup*);
    double liftAt;
    const char* heard;
  } cases[] = {{&Flags::set_HoldSwipeBugFix, 4.9, "start 4000 beat 5000 end 4900"},  // this flag has no influence here
               {&Flags::set_HoldScoreLenientEndFix, 4.9, "start 4000 beat 5000 beat 5500 end 4900"},
               {&Flags::set_HoldScoreLenientEndFix, 4.8, "start 4000 beat 5000 end 4800"}};
  // Each case needs its own song, because the flag is set before the start. With the lenient flag,
  // lifting 0.1 s before the beat at 5 s still earns it, but 0.2 s before does not.
  for (auto& c : cases) {
    SongForTests song;
    song.Enable(c.flag);
    song.Notes().AddHold(1, 8, 12);
    song.Start();
    song.PlayUntil(4);
    song.Touch(song.Note());
    song.PlayUntil(c.liftAt);
    song.Lift(song.Note());
    EXPECT_EQ(song.Heard(), c.heard) << c.liftAt;
  }
}

TEST_F(NotesTest, AHoldFlickEndsWithAFlickInItsWindow) {
  // The flick is at 5 s, with a window of 0.15 s before and after.
  Notes().AddHoldFlick(1, 8, 10, FlickDirection::Right);
  // This second note is held but never flicked, so it shows what happens when the window closes at
  // 5.15 s.
  Notes().AddHoldFlick(2, 8, 10, FlickDirection::Right);
  Start();
  PlayUntil(4);
  Touch(Note(0));
  Touch(Note(1));
  PlayUntil(4.7);
  Drag(Note(0), {50, 0});
  EXPECT_EQ(Heard(), "start 4000 start 4000 beat 5000 beat 5000") << "too early for a flick";
  PlayUntil(4.9);
  Drag(Note(0), {51, 0});
  EXPECT_EQ(Heard(), "flicked 4900");
  PlayUntil(6);
  EXPECT_EQ(Heard(), "wrong 5150");
}

// The same touches must give the same points at any frame rate.
TEST_F(NotesTest, TheFrameRateChangesNothing) {
  // The first frame length supplies the reference for the others. A frame of 0.4 s is longer than
  // the whole flick window of 0.3 s, so judging must not depend on a frame falling inside it. The
  // last hold is left untouched to include misses.
  std::string expected;
  for (double frame : {1 / 60.0, 1 / 30.0, 1 / 120.0, 0.4, 0.0071}) {
    SongForTests song;
    song.Notes().AddTap(1, 8);
    song.Notes().AddHold(2, 9, 13);
    song.Notes().AddHoldFlick(3, 14, 16, FlickDirection::Up);
    song.Notes().AddHold(1, 17, 19);
    song.Start();
    song.PlayUntil(3.98, frame);
    song.Touch(song.Note(0));
    song.PlayUntil(4.53, frame);
    song.Touch(song.Note(1));
    song.PlayUntil(6.2, frame);
    song.Lift(song.Note(1));
    song.PlayUntil(7.01, frame);
    song.Touch(song.Note(2));
    song.PlayUntil(7.97, frame);
    song.Drag(song.Note(2), {0, 80});
    song.PlayUntil(12, frame);
    std::string heard = song.Heard();
    if (expected.empty()) expected = heard;
    EXPECT_EQ(heard, expected) << frame;
  }
  // Equal reports would also pass if nothing had been heard at all. This proves that the flick at
  // 7.97 s was really judged.
  EXPECT_NE(expected.find("flicked 7970"), std::string::npos) << expected;
}

}  // namespace lumaro
