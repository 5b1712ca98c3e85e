#include "game/rhythmgame/input/EngineUITouchCapturer.h"

#include "engine/input/TouchSource.h"

namespace lumaro {

EngineUITouchCapturer::UITouch EngineUITouchCapturer::GetAndConsumeNextTouch() {
  UITouch next = touches.front();
  touches.pop_front();
  return next;
}

void EngineUITouchCapturer::OnPointerDown(PointerEvent& event) { Capture(event, static_cast<int>(TouchPhase::Began)); }
void EngineUITouchCapturer::OnDrag(PointerEvent& event) { Capture(event, static_cast<int>(TouchPhase::Moved)); }
void EngineUITouchCapturer::OnPointerUp(PointerEvent& event) { Capture(event, static_cast<int>(TouchPhase::Ended)); }

void EngineUITouchCapturer::Capture(const PointerEvent& event, int phase) {
  touches.push_back({event.finger, event.position, phase, FrameClock::Current().RealtimeSinceStartup()});
}

}  // namespace lumaro
