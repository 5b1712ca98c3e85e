/*
 * Injects touches with known ages and reads back the markers, the latency and the background. The
 * test is one long sequence, and the event numbers that it expects depend on each earlier call of
 * Touch. After the markers it checks both ways in which the screen ends: the drag to the bin and a
 * restart of the game.
 */
#include "game/devtools/qa/touches/TouchDebuggingScreen.h"

#include "engine/ui/Image.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/devtools/qa/touches/TouchDebuggingTouchElement.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

namespace {

class TouchDebuggingScreenTest : public GameTest {
 protected:
  // Runs one frame in which each of the first `fingers` fingers has an event. The events are 4 ms old.
  void Touch(int fingers, TouchPhase phase) {
    constexpr float frame = 0.016f;
    for (int finger = 0; finger < fingers; ++finger) {
      const float share = 0.1f + 0.13f * static_cast<float>(finger);
      TouchSource::Inject(
          {.x = share * static_cast<float>(Screen::Width()),
           .y = (0.3f + share / 2) * static_cast<float>(Screen::Height()),
           .phase = phase,
           .timestamp = TouchSource::CurrentTouchTime() + frame * 1000 - 4,
           .pointerId = finger});
    }
    FrameLoop::Tick(frame);
  }
  // Returns the texts of the visible markers, such as "0 | [6]Moved 0.004\n".
  static std::vector<std::string> Markers(std::string_view group) {
    std::vector<std::string> texts;
    // Markers in the graveyard still exist as components, so they have to be filtered out here.
    for (auto* marker : FindAll(group).at(0)->GetComponentsInChildren<TouchDebuggingTouchElement>())
      if (!marker->InGraveyard()) texts.push_back(Read(*marker->Owner()));
    return texts;
  }
  Color Background() { return Shown<TouchDebuggingScreen>()->GetComponentInChildren<Image>()->Tint(); }
};

}  // namespace

TEST_F(TouchDebuggingScreenTest, MarksFiveFingersAndTheLastFiveLiftsUntilTheyFade) {
  PressEntry("QA/Touches", 0);
  // The second press follows at once, and still only one screen may exist.
  PressEntry("QA/Touches");
  ASSERT_EQ(FindComponents<TouchDebuggingScreen>().size(), 1u);
  std::vector<Color> colours = {Background()};
  Touch(6, TouchPhase::Began);
  colours.push_back(Background());
  for (int fingers : {1, 2}) {
    Touch(fingers, TouchPhase::Moved);
    colours.push_back(Background());
  }
  // No finger, six, one and two fingers must give four different colours.
  for (const Color& colour : colours) EXPECT_EQ(std::ranges::count(colours, colour), 1);
  Picture("touches");
  ASSERT_EQ(Markers("Fingers").size(), 5u);
  // The six Began events take numbers 0 to 5, the single move takes 6, and the two moves take 7
  // and 8. So finger 1 has 1 and 8.
  EXPECT_EQ(Markers("Fingers")[1], "1 | [1]Began 0.004\n[8]Moved 0.004\n");
  EXPECT_EQ(Read("Clocks/Latency"), "0.004");

  for (int i = 0; i < 100; ++i) Touch(1, TouchPhase::Moved);
  // Finger 0 has had 103 events by now, of which the marker keeps only the newest lines.
  EXPECT_EQ(std::ranges::count(Markers("Fingers").at(0), '\n'), TouchDebuggingTouchElement::kMostLines);
  Touch(6, TouchPhase::Ended);
  ASSERT_EQ(Markers("Lifts").size(), 5u);
  // The moves used the numbers up to 108, so the six lifts take 109 to 114. The sixth, of finger
  // 5, has replaced finger 0 in the first slot.
  EXPECT_EQ(Markers("Lifts")[0], "5 | [114]Ended 0.004\n");
  // A little longer than FadeDuration, which is 0.5 s.
  Wait(0.6f);
  EXPECT_TRUE(Markers("Fingers").empty() && Markers("Lifts").empty());
  EXPECT_EQ(Background(), colours[0]);

  const Vec2 handle = Finger::MiddleOf(*FindAll("Handle").at(0)), bin = Finger::MiddleOf(*FindAll("Bin").at(0));
  Finger::Touch(TouchPhase::Began, handle);
  Finger::Touch(TouchPhase::Moved, bin);
  Wait(0.5f);
  Finger::Touch(TouchPhase::Ended, bin);
  Wait(1);
  // Inactive objects are searched too, because the screen must be destroyed and not just hidden.
  EXPECT_TRUE(FindComponents<TouchDebuggingScreen>(/*includeInactive=*/true).empty());

  PressEntry("QA/Touches");
  // This time the screen is still open when the game restarts, and it must not survive that.
  Ask<Signal<RestartEvent>>().Dispatch({});
  Wait(1);
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() && !Shown<TouchDebuggingScreen>(); }));
}

}  // namespace lumaro
