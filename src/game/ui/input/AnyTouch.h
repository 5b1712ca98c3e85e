#pragma once
#include "engine/ui/Fingers.h"
#include "game/app/logging/IDeveloperConsole.h"

namespace lumaro {

// A touch anywhere on the screen, with which the player hurries or skips an animation. An input lock does not stop it.
// The developer console covers the screen, so no touch counts while it is shown.
struct AnyTouch {
  static bool WentDown() { return PrimaryPointer::WentDown() && !IDeveloperConsole::IsShown(); }  // in this frame
  static bool IsDown() { return Fingers::Count() > 0 && !IDeveloperConsole::IsShown(); }
};

}  // namespace lumaro
