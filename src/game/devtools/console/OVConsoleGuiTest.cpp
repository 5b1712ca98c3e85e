/*
 * Drives the immediate-mode view as a user would, with taps, drags, wheel turns and typed text at
 * fixed pixel positions, and checks what the console selects or stores. The log is checked through
 * clicks: the fixture listens for selected lines and keeps the message in picked, so tapping a
 * place tells which line is drawn there. Input takes effect only when frames run, so the helpers
 * run some frames after it.
 */
#include <atomic>

#include "engine/render/DrawList.h"
#include "game/devtools/console/ConsoleForTests.h"
#include "game/devtools/console/OVConsoleToast.h"

namespace lumaro {

namespace {

// A line is 16 pixels high, and a row of buttons 24.
class OVConsoleGuiTest : public ConsoleTest {
 protected:
  // The top bar covers 0 to 24, so the first row of buttons covers 24 to 48. The last line's
  // middle is 8 pixels above the lower edge.
  static constexpr Vec2 kLastLine{20, kHeight - 8}, kFirstRowOfButtons{20, 40};

  OVConsoleGuiTest() {
    console->OnLogSelectedHandler.Add({console, [this](LogEntryReference line) { picked = line.Value().message; }});
  }
  static void LogLines(int from, int to) {
    for (int i = from; i <= to; ++i) Logger::Info("line", i);
    Frames(2);
  }
  // Taps this position, reads the selected line, and closes it again. Returns an empty text when no line was selected.
  std::string LineAt(Vec2 place) {
    Tap(place);
    // A selected line opens the inspector in place of the log. Without closing it, the next tap
    // would hit the inspector.
    console->Defocus();
    Frames(2);
    return std::exchange(picked, {});
  }
  static void DragAndRest(Vec2 from, float down) {
    // The finger rests for one frame at the end of its way. That frame's movement is 0, so no
    // speed is left and the log does not coast after the release.
    for (float share : {0.0f, 1.0f, 1.0f}) Finger(/*down=*/true, from + Vec2{0, down * share});
    Finger(/*down=*/false, from + Vec2{0, down});
    Frames(2);
  }

  std::string picked;
};

}  // namespace

TEST_F(OVConsoleGuiTest, FollowsTheNewestLineUntilTheUserDragsAway) {
  LogLines(1, 2000);
  EXPECT_EQ(LineAt(kLastLine), "line 2000");
  DragAndRest({20, 100}, 160);
  EXPECT_EQ(picked, "") << "a drag is no click";
  LogLines(2001, 2500);
  // The drag of 160 pixels covers 10 lines of 16 pixels, and 2000 - 10 = 1990.
  EXPECT_EQ(LineAt(kLastLine), "line 1990") << "new lines do not move what is being read";

  DragAndRest({20, 100}, 160);
  Tap({kWidth - 50, kHeight - 10});  // the button "Scroll to bottom"
  // The button lies over the log, and a tap on it must not also select the line behind it.
  EXPECT_EQ(picked, "");
  LogLines(2501, 2501);
  EXPECT_EQ(LineAt(kLastLine), "line 2501");
}

TEST_F(OVConsoleGuiTest, TheWheelLeavesTheEndAndReturnsToIt) {
  auto turn = [](float pixels) {
    Fingers::TellWheel({{100, 100}, {0, pixels}});
    Frames(2);
  };
  LogLines(1, 200);
  // This small turn ends the following, at which point all lines are collected. The large turn
  // after it needs them, because the lines stored while following fill just one screen.
  turn(32);
  turn(800);
  // Both turns together are 832 pixels, which is 52 lines, and 200 - 52 = 148.
  EXPECT_EQ(LineAt(kLastLine), "line 148");
  turn(32);
  turn(-64);
  LogLines(201, 201);
  EXPECT_EQ(LineAt(kLastLine), "line 201");
}

TEST_F(OVConsoleGuiTest, LevelAndSearchChooseTheLines) {
  Logger::Info("The NETWORK is up");
  Logger::Warn("Slow");
  Logger::Info("Done");
  TapTopBar(ConsoleMenu::Levels);
  Tap({20, 66});  // the button "Warn", the first one in the second row
  TapTopBar(ConsoleMenu::Levels);
  // With the menu closed the log begins at 24, so 34 hits the first line and 50 the second. Just
  // one line passes the level, so the second place is empty.
  EXPECT_EQ(LineAt({20, 34}), "Slow");
  EXPECT_EQ(LineAt({20, 50}), "");

  // Index 0 is the lowest level, which lets the two Info lines through again.
  console->OnLevelClicked(0);
  TapTopBar(ConsoleMenu::Search);
  Type("Net");
  Type("Work");
  EXPECT_TRUE(Gui::IsTyping());
  EXPECT_EQ(console->State().SearchTerm, "network");
  Tap({20, 60});
  EXPECT_EQ(picked, "The NETWORK is up");
  EXPECT_TRUE(console->DrawGUIBodyHandler()) << "the capitals in the field are no new term";
}

TEST_F(OVConsoleGuiTest, TheInspectorCopiesALineAndGoesBack) {
  Logger::Info("hello");
  Frames(1);
  Tap({20, 34});
  Tap({20, 105});
  EXPECT_EQ(Application::CopyBuffer(), "hello\nStack trace not captured");
  Tap(kFirstRowOfButtons);
  EXPECT_FALSE(console->DrawGUIBodyHandler());
}

TEST_F(OVConsoleGuiTest, AToastStaysNineSecondsOrUntilItIsAnswered) {
  constexpr Vec2 show{100, 40}, dismiss{400, 40};
  const OVConsoleToast& toast = *console->GetComponent<OVConsoleToast>();
  logger->ShowToastOnError = true;
  console->SetVisible(false);
  Logger::Error(1, "first");
  Frames(440);
  Logger::Error(1, "second");
  // The second error neither replaces the first nor extends its time, which runs out between frame
  // 440 and frame 460.
  EXPECT_EQ(toast.ToastLog().LogIndex, 0);
  Frames(20);
  EXPECT_FALSE(toast.ToastLog());

  // The button that shows the console comes last, because no toast is drawn while the console is
  // visible.
  for (Vec2 button : {dismiss, show}) {
    Logger::Error(1, "again");
    Frames(3);
    Tap(button);
    EXPECT_FALSE(toast.ToastLog());
    EXPECT_EQ(console->Visible(), button == show);
  }
}

TEST_F(OVConsoleGuiTest, ScalesWithTheScreensDensityAwayFromADevelopersMachine) {
  Screen::Tell({1080, 1920, /*dpi=*/300});
  EXPECT_EQ(console->GetGuiScale(), 1);
  *OVConsole::isEditor = false;
  // A density of 300 gives scale 3: the row of 24 pixels becomes 72, and the font size of 12
  // becomes 36.
  EXPECT_EQ(console->GetMenuHeight(console->GetGuiScale()), 72);
  EXPECT_EQ(console->Style().GetStyleForLogLevel(LogLevel::Warn).fontSize, 36);
}

TEST_F(OVConsoleGuiTest, SurvivesHugeAndBrokenLinesAndThreadsThatLogWithoutPause) {
  Screen::Tell({3000, 3000});  // more letters than one batch of vertices can hold
  for (char letter : {'a', 'b', 'c'}) Logger::Info(std::string(1'000'000, letter));
  // Incomplete UTF-8, markup and format specifiers must all pass through measuring and drawing as
  // plain data.
  Logger::InfoCh("\xC3", "\xFF\xFE <color=red> %s %n");
  DrawList list;
  auto draw = [&] {
    logger->FlushQueuedThreadLogs();
    Frames(1);
    list.Begin(nullptr);
    DrawList::Collecting().Dispatch(list);
  };
  TapTopBar(ConsoleMenu::Channels);
  draw();

  std::atomic<bool> stop = false;
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i)
    threads.emplace_back([&stop, i] {
      for (int count = 0; !stop; ++count) Logger::InfoCh(Concat("Worker", i), count);
    });
  while (logger->Channels().size() < 7 || Logger::Ring()->GetLatestIndex() < 5000) draw();
  Tap({20, -500});
  console->Clear();
  draw();
  // The threads run until this flag is set, so joining them earlier would never return. They refer
  // to the local flag and must end before it does.
  stop = true;
  for (std::thread& thread : threads) thread.join();
  EXPECT_TRUE(console->Visible());
}

}  // namespace lumaro
