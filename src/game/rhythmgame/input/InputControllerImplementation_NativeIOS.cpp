/*
 * Turns the touches reported by IOSNativeTouch into the raw touches that the base class handles.
 * NativeTouchCallback only converts and queues them; Tick later handles them in the order of
 * arrival. Both share the map from touch ids to small finger numbers: the callback adds entries
 * and Tick removes them.
 */
#include "game/rhythmgame/input/InputControllerImplementation_NativeIOS.h"

#include "engine/input/TouchSource.h"
#include "engine/render/Screen.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/rhythmgame/input/IOSNativeTouch.h"

namespace lumaro {

InputControllerImplementation_NativeIOS::InputControllerImplementation_NativeIOS() {
  Logger::InfoCh("Input", "InputControllerImplementation_NativeIOS ctr");
}

void InputControllerImplementation_NativeIOS::Dispose() {
  InputControllerImplementation::Dispose();
  SetLogger(nullptr);
}

void InputControllerImplementation_NativeIOS::StartImplementation() {
  Logger::InfoCh("Input", "InputControllerImplementation_NativeIOS StartImplementation");
  // Subscribes before the source starts, so that its first touch isn't missed.
  IOSNativeTouch::OnTouch().Add(this, &InputControllerImplementation_NativeIOS::NativeTouchCallback);
  IOSNativeTouch::StartNativeTouch();
}

void InputControllerImplementation_NativeIOS::StopImplementation() {
  Logger::InfoCh("Input", "InputControllerImplementation_NativeIOS StopImplementation");
  IOSNativeTouch::OnTouch().Remove(this, &InputControllerImplementation_NativeIOS::NativeTouchCallback);
  IOSNativeTouch::StopNativeTouch();
}

void InputControllerImplementation_NativeIOS::NativeTouchCallback(
    std::int64_t touchId, int phase, float x, float y, double timestamp) {
  // A phase outside Began to Ended counts as Canceled, so an unexpected value ends the touch
  // instead of leaving it open.
  const bool known = phase >= 0 && phase <= static_cast<int>(TouchPhase::Ended);
  // x and y are fractions of the screen with y counted from the top: on a screen of 540 x 1200,
  // (0.5, 0.25) becomes (270, 900).
  Vec2 position{x * static_cast<float>(Screen::Width()), (1 - y) * static_cast<float>(Screen::Height())};
  touches.push_back({FingerFor(touchId), known ? phase : static_cast<int>(TouchPhase::Canceled), position, timestamp});
}

int InputControllerImplementation_NativeIOS::FingerFor(std::int64_t touchId) {
  if (const int* finger = fingersByTouch.Find(touchId)) return *finger;
  int lowest = 0;
  auto taken = [&] {
    // Tries 0, 1, 2 and so on until no entry holds the number. If touches hold 0 and 2, the next
    // one gets 1.
    return std::any_of(fingersByTouch.begin(), fingersByTouch.end(), [&](auto& each) { return each.second == lowest; });
  };
  while (taken()) ++lowest;
  return fingersByTouch[touchId] = lowest;
}

void InputControllerImplementation_NativeIOS::Tick() {
  while (!touches.empty()) {
    RawTouch touch = touches.front();
    touches.pop_front();
    Handle(touch, GetSystemTime(), EndDelta::Zero);
    // Only a finished touch gives its number back, and only after Handle has seen it. The
    // comparison relies on Canceled coming after Ended in the enum.
    if (touch.phase < static_cast<int>(TouchPhase::Ended)) continue;
    auto ended = std::find_if(
        fingersByTouch.begin(), fingersByTouch.end(), [&](auto& each) { return each.second == touch.fingerId; });
    if (ended != fingersByTouch.end()) fingersByTouch.erase(ended);
  }
}

double InputControllerImplementation_NativeIOS::GetSystemTime() {
  return featureFlags->TouchTimestampOffsetLogic() ? IOSNativeTouch::GetNativeTouchTime() : 0;
}

}  // namespace lumaro
