#include "game/rhythmgame/input/iInputControllerImplementation.h"

#include "engine/input/TouchSource.h"
#include "game/app/logging/IDeveloperConsole.h"
#include "game/rhythmgame/input/GameInputLogger.h"
#include "game/rhythmgame/notes/TouchInput.h"

namespace lumaro {

void InputControllerImplementation::Dispose() {
  listener = nullptr;
  touchInputProvider = nullptr;
}

void InputControllerImplementation::SetLogger(GameInputLogger* to) { logger = to; }

void InputControllerImplementation::Handle(const RawTouch& raw, double now, EndDelta endDelta) {
  if (!touchInputProvider || !listener) return;  // the session has ended
  TouchInput& touch = touchInputProvider->GetTouchInput(raw.fingerId);
  const double age = now - raw.timestamp;
  const bool wasActive = touch.Active;
  auto note = [&](GameInputLogger::Stage stage) {
    if (logger) logger->TouchAtImplementation(stage, raw.phase, touch, wasActive);
  };
  const int touchId = ++touchesReceived;
  if (logger) logger->TouchReceivedAtImplementation(touchId, raw.phase, raw.fingerId, raw.position, raw.timestamp);
  switch (static_cast<TouchPhase>(raw.phase)) {
    case TouchPhase::Began:
      touch.Activate(raw.position, raw.timestamp, age);
      touch.StartedOnUI = IDeveloperConsole::IsShown() || StartsOnUI(raw.position);
      note(GameInputLogger::Stage::Started);
      listener->OnTouchStart(touch);
      listener->OnDragStart(touch);
      return;
    case TouchPhase::Moved:
    case TouchPhase::Stationary:
      touch.Update(raw.position, raw.timestamp, age);
      note(GameInputLogger::Stage::Moved);
      listener->OnDragUpdate(touch);
      return;
    case TouchPhase::Ended:
    case TouchPhase::Canceled:
      touch.End(raw.position, raw.timestamp, age);
      if (endDelta == EndDelta::Zero) touch.LastDelta = {};
      note(GameInputLogger::Stage::Ended);
      if (logger && !wasActive) logger->MoreTouchesRemovedThanAddedAtImplementation();
      listener->OnDragEnd(touch);
      listener->OnTouchEnd(touch);
      touch.Reset();
      return;
  }
}

}  // namespace lumaro
