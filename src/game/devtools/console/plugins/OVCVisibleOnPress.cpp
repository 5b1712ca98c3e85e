/*
 * Counts the unscaled time in which the primary pointer is down inside the press area and shows
 * the console once the limit is reached.
 */
#include "game/devtools/console/plugins/OVCVisibleOnPress.h"

#include "core/time/FrameClock.h"
#include "engine/input/Fingers.h"
#include "engine/render/Screen.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

OVCVisibleOnPress* OVCVisibleOnPress::RegisterToConsole() {
  return OVConsole::Exists() ? &(*OVConsole::instance)->RegisterPlugin<OVCVisibleOnPress>() : nullptr;
}

void OVCVisibleOnPress::OnUpdate() {
  if (!PrimaryPointer::IsDown()) {
    secsPressed = 0;
    return;
  }
  // The y axis starts at the bottom: with a height of 1000 the area covers 900 to 1000.
  pressArea.y = static_cast<float>(Screen::Height()) - pressArea.height;
  if (!pressArea.Contains(PrimaryPointer::Position())) return;
  secsPressed += FrameClock::Current().UnscaledDeltaTime();
  if (secsPressed < secsRequiredToPress) return;
  secsPressed = 0;
  GetComponent<OVConsole>()->SetVisible(true);
}

}  // namespace lumaro
