#pragma once
#include <gtest/gtest.h>

#include "core/callbacks/Unhandled.h"
#include "engine/app/Application.h"
#include "engine/input/Fingers.h"
#include "engine/input/Keyboard.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Screen.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

// Opens a console with an empty log, without the game. The screen has 500 by 400 pixels.
// Positions are measured from the top left. An uncaught exception fails the test.
class ConsoleTest : public testing::Test {
 protected:
  static constexpr float kWidth = 500, kHeight = 400;

  ConsoleTest() {
    ApplicationInfo app;
    app.isDebugBuild = true;
    Application::Start(app);
    *unhandledHandler = [](const std::exception_ptr& error, const char* where) {
      ADD_FAILURE() << where << ": " << MessageOf(error);
    };
    Screen::Tell({static_cast<int>(kWidth), static_cast<int>(kHeight)});
    Logger::Init({logger});
    console = &OVConsole::Start(/*visible=*/true);
    Frames(2);
  }
  ~ConsoleTest() override { FrameLoop::Quit(); }

  static void Frames(int count) {
    for (int i = 0; i < count; ++i) FrameLoop::Tick(0.02f);
  }
  static void Finger(bool down, Vec2 place) {
    Fingers::Tell(0, down, {place.x, kHeight - place.y});
    Frames(1);
  }
  static void Tap(Vec2 place) {
    Finger(/*down=*/true, place);
    Finger(/*down=*/false, place);
    Frames(3);
  }
  static void TapTopBar(ConsoleMenu menu) { Tap({kWidth * (static_cast<float>(menu) + 0.5f) / 5, 12}); }
  static void Type(std::string_view text) {
    Keyboard::TellWritten(text);
    Frames(2);
  }

  std::shared_ptr<OVConsoleLogger> logger = std::make_shared<OVConsoleLogger>();
  OVConsole* console = nullptr;
};

}  // namespace lumaro
