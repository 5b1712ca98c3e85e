#pragma once
#include "engine/input/Fingers.h"
#include "game/app/logging/IDeveloperConsole.h"

namespace lumaro {

// Detects a touch anywhere on the screen. The player uses it to speed up or skip an animation. It also works while
// input is locked, but not while the developer console is shown.
struct AnyTouch {
  static bool WentDown() { return PrimaryPointer::WentDown() && !IDeveloperConsole::IsShown(); }  // in this frame
  static bool IsDown() { return Fingers::Count() > 0 && !IDeveloperConsole::IsShown(); }
};

}  // namespace lumaro
