#include <gtest/gtest.h>

#include "game/rhythmgame/notes/SongForTests.h"

namespace lumaro {

class SwitchHoldTest : public testing::Test, public SongForTests {
 protected:
  // Returns the point where the path crosses the perfect line.
  Vec2 OnPath(const BaseSwitchHoldInteraction& note) {
    const SwitchHoldSpline& spline = note.InteractionSpline();
    auto position = spline.ReferenceSpline().CreatePositionAtTime(spline.CalculateSplineTimeFromSongTime(songTime));
    return {spline.CenterOfFirstLane() + position->Point.pos.x, 0};
  }
  void FollowUntil(BaseSwitchHoldInteraction& note, double until) {
    while (songTime < until) {
      PlayUntil(std::min(until, songTime + 1 / 60.0));
      Drag(note, OnPath(note));
    }
  }
};

TEST_F(SwitchHoldTest, AFingerThatFollowsThePathIsPerfect) {
  Notes().AddSwitchHold({{1, 8}, {3, 10}, {3, 12}});  // from 4 to 6 s
  Start();
  auto& note = Note<SwitchHoldInteraction>();
  PlayUntil(4);
  Touch(note, OnPath(note));
  FollowUntil(note, 6.1);
  EXPECT_EQ(Heard(), "start(A+) 4000 beat(A+) 5500 beat(A+) 6000 beat(A+) 6000 end 6000");
  EXPECT_EQ(note.GetLastLaneIndex(), 2);
}

TEST_F(SwitchHoldTest, ItsJudgementFallsWithTheDistance) {
  const struct {
    float aside;
    const char* start;
  } cases[] = {
      // half of a tile is 1.35
      {0.6f, "start(A+) 4000"},
      {0.75f, "start(A) 4000"},
      {1.5f, "start(B) 4000"},
      {2.5f, "start(C) 4000"}};
  for (std::size_t i = 0; i < std::size(cases); ++i) Notes().AddSwitchHold({{1, 8}, {1, 20}});
  Start();
  PlayUntil(4);
  for (std::size_t i = 0; i < std::size(cases); ++i) {
    auto& note = Note<SwitchHoldInteraction>(static_cast<int>(i));
    Touch(note, OnPath(note) + Vec2{cases[i].aside, 0});
    EXPECT_EQ(Heard(), cases[i].start) << cases[i].aside;
  }
}

TEST_F(SwitchHoldTest, ARestingFingerIsLeftBehind) {
  Notes().AddSwitchHold({{1, 8}, {3, 10}, {3, 12}});
  Start();
  auto& note = Note<SwitchHoldInteraction>();
  PlayUntil(4);
  Touch(note, OnPath(note));
  PlayUntil(5.2);
  Lift(note);
  EXPECT_EQ(Heard(), "start(A+) 4000 beat(C) 5500 end 5200");
}

TEST_F(SwitchHoldTest, ItMayEndWithAFlick) {
  Notes().AddSwitchHoldSwipe({{3, 8}, {2, 9}, {1, 10}}, FlickDirection::Left);
  Start();
  auto& note = Note<SwitchHoldFlickInteraction>();
  PlayUntil(4);
  Touch(note, OnPath(note));
  FollowUntil(note, 4.95);
  Drag(note, {-60, 0});
  EXPECT_EQ(Heard(), "start(A+) 4000 flicked 4950");
}

TEST_F(SwitchHoldTest, UntouchedItLosesOnlyWhatHasPassed) {
  Notes().AddSwitchHold({{1, 8}, {2, 12}});
  Start();
  PlayUntil(8);
  EXPECT_EQ(Heard(), "missed 4667");
}

// For any beatmap and any finger position, the path must have no gaps, keep its width, and reach its last lane in time.
TEST_F(SwitchHoldTest, PathsHangTogether) {
  const std::vector<TemporaryBeatmapCreator::Point> shapes[] = {
      {{1, 8}, {3, 8.1f}},
      {{1, 8}, {1, 12}},
      {{1, 8}, {2, 12}},
      {{1, 8}, {3, 10}, {1, 12}},
      {{2, 8}, {1, 8.04f}, {3, 8.5f}, {2, 9}, {1, 11.9f}},
      {{3, 8}, {1, 8.25f}, {3, 8.5f}, {1, 8.75f}, {3, 12}}};
  for (auto& shape : shapes) Notes().AddSwitchHold(shape);
  Start();
  for (std::size_t i = 0; i < std::size(shapes); ++i) {
    auto& note = Note<SwitchHoldInteraction>(static_cast<int>(i));
    const double length = note.Info().EndExecuteTime - note.Info().StartExecuteTime;
    for (double touch : {SwitchHoldSpline::NotTouched, -0.05, 0.0, 0.01, 0.3 * length, 0.5 * length, 0.99 * length}) {
      const_cast<SwitchHoldSpline&>(note.InteractionSpline()).GenerateActiveSpline(touch);
      const auto& sections = note.InteractionSpline().Spline().Sections();
      ASSERT_FALSE(sections.empty());
      for (std::size_t k = 0; k < sections.size(); ++k) {
        auto from = sections[k].CalculatePoint(0), to = sections[k].CalculatePoint(1);
        if (k > 0)
          EXPECT_LT((from.pos - sections[k - 1].CalculatePoint(1).pos).Length(), 1e-3f) << i << " at " << touch;
        for (auto& point : {from, to})
          EXPECT_TRUE(std::isfinite(point.pos.x) && point.widthMultiplier > 0.1f && point.widthMultiplier < 3)
              << i << " at " << touch;
      }
      auto end = sections.back().CalculatePoint(1);
      EXPECT_NEAR(end.pos.x, kLane * static_cast<float>(shapes[i].back().lane - shapes[i].front().lane), 1e-3f)
          << i << " at " << touch;
    }
  }
}

}  // namespace lumaro
