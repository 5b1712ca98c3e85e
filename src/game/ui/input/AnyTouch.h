#pragma once
#include "engine/input/Fingers.h"
#include "engine/input/Keystrokes.h"
#include "game/app/logging/IDeveloperConsole.h"

namespace lumaro {

// Detects a touch anywhere on the screen. The player uses it to speed up or skip an animation. It also works while
// input is locked, but not while the developer console is shown.
struct AnyTouch {
  static bool WentDown() { return PrimaryPointer::WentDown() && !IDeveloperConsole::IsShown(); }  // in this frame
  static bool IsDown() { return Fingers::Count() > 0 && !IDeveloperConsole::IsShown(); }
  // Whether somebody uses the game in this frame, also with the wheel or the keys. Music rests when nobody does.
  static bool IsPlayerThere() {
    return Fingers::Count() > 0 || Fingers::WheelOfFrame().scroll != Vec2() || IsAnyKeyPressed();
  }
};

}  // namespace lumaro
