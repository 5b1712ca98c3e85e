/*
 * Polls TouchSource once per Tick and passes each record to Handle in engine pixels and seconds.
 * TouchSource is shared static state, so start and stop first ask whether it is running and do
 * nothing but warn if there is nothing to change.
 */
#include "game/rhythmgame/input/InputControllerImplementation_NativeTouch.h"

#include "engine/input/TouchSource.h"
#include "engine/render/Screen.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Gui.h"
#include "game/app/device/AppContextFeatureFlags.h"

namespace lumaro {

static Vec2 RealScreenResolution() {
  // Starting from 1 keeps the divisions in Tick defined if the call leaves the values as they are.
  int width = 1, height = 1;
  TouchSource::RealScreenResolution(width, height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

InputControllerImplementation_NativeTouch::InputControllerImplementation_NativeTouch() {
  Logger::InfoCh("Input", "InputControllerImplementation_NativeTouch ctr - Starting");
}

void InputControllerImplementation_NativeTouch::Dispose() {
  Logger::InfoCh("Input", "InputControllerImplementation_NativeTouch Dispose");
  InputControllerImplementation::Dispose();
}

void InputControllerImplementation_NativeTouch::StartImplementation() {
  if (TouchSource::IsStarted()) {
    Logger::WarnCh("Input", "NativeTouch already active when Start called");
    return;
  }
  Logger::WarnCh("Input", "NativeTouch Start Implementation");
  // Callbacks left from earlier use are removed before the first new touch can arrive.
  TouchSource::ClearCallbacks();
  TouchSource::Start();
  realScreenResolution = RealScreenResolution();
}

void InputControllerImplementation_NativeTouch::StopImplementation() {
  if (!TouchSource::IsStarted()) {
    Logger::WarnCh("Input", "NativeTouch not active when Stop called");
    return;
  }
  Logger::WarnCh("Input", "NativeTouch Stop Implementation");
  TouchSource::Stop();
  TouchSource::ClearCallbacks();
}

void InputControllerImplementation_NativeTouch::Tick() {
  realScreenResolution = RealScreenResolution();  // the window can be resized during a song
  TouchRecord record;
  // Reads until the source is empty, so several touches from one frame are handled in order.
  while (TouchSource::ReadAndAdvance(record)) {
    // Read again for each record, so the time spent on the records before it counts towards its
    // age.
    const double now = GetSystemTime();
    const Vec2 real = realScreenResolution;
    // Scales physical pixels to the engine's screen and flips y, which the record counts from the
    // top. With 1080 x 2400 physical and 540 x 1200 engine pixels, (1080, 100) becomes (540,
    // 1150).
    Vec2 position{record.x / real.x * static_cast<float>(Screen::Width()),
                  (real.y - record.y) / real.y * static_cast<float>(Screen::Height())};
    Handle({record.pointerId, static_cast<int>(record.phase), position, record.timestamp / 1000}, now, EndDelta::Zero);
  }
}

double InputControllerImplementation_NativeTouch::GetSystemTime() {
  // Divided by 1000 like the record's timestamp in Tick, because the two are compared and must
  // have the same unit.
  return featureFlags->TouchTimestampOffsetLogic() ? TouchSource::CurrentTouchTime() / 1000 : 0;
}

// Checks the position where the touch started, because the finger may have moved since then.
bool InputControllerImplementation_NativeTouch::StartsOnUI(Vec2 position) {
  // The event system is optional; without one, Gui::Covers alone decides.
  return Gui::Covers(position) || (eventSystem && !eventSystem->RaycastAll(position).empty());
}

}  // namespace lumaro
