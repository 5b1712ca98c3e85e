#include <gtest/gtest.h>

#include "core/time/FrameClock.h"
#include "game/rhythmgame/visuals/TimeBasedTweener.h"

namespace lumaro {

class Told final : public ITimeBasedTweenerChangeListener {
 public:
  std::string story;
  TimeBasedTweener tweener{*this};
  void TimeBasedTweenerChanged(TimeBasedTweener&, float, float value) override { story += Concat(value, " "); }
  void TimeBasedTweenerComplete(TimeBasedTweener&) override { story += "done "; }
  std::string After(double time) {
    tweener.Tick(time);
    return std::exchange(story, "");
  }
};

TEST(TimeBasedTweener, GoesWithTheSongUntilItIsReleased) {
  SteppedFrameClock clock;
  FrameClock::Install(&clock);
  Told told;
  told.tweener.Tween(10, 2, EaseKind::Linear, TimeBasedTweener::eTimeType::SuppliedTime);
  EXPECT_EQ(told.After(9), "0 ") << "before its start";
  EXPECT_EQ(told.After(11), "0.5 ");
  EXPECT_EQ(told.After(11), "0.5 ") << "the song stands";
  told.tweener.SetTimeType(TimeBasedTweener::eTimeType::SystemTime);
  clock.Advance(0.5f);
  EXPECT_EQ(told.After(11), "0.75 ");
  EXPECT_EQ(told.After(11), "1 done ");
  EXPECT_EQ(told.After(11), "");
  FrameClock::Install(nullptr);
}

}  // namespace lumaro
