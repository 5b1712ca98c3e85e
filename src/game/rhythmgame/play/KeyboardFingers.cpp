#include "game/rhythmgame/play/KeyboardFingers.h"

#include "engine/ui/EventSystem.h"
#include "engine/ui/Gui.h"
#include "game/rhythmgame/input/InputController.h"
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/PerfectLine.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/play/VisibleInteractions.h"

namespace lumaro {

// Milliseconds. If a player presses a lane's key and an arrow key together, the arrow may come first by this time.
static constexpr double kEarlyArrow = 80;

static Vec2 DirectionOfArrow(FingerKey arrow) {
  switch (arrow) {
    case FingerKey::Up: return {0, 1};
    case FingerKey::Down: return {0, -1};
    case FingerKey::Left: return {-1, 0};
    default: return {1, 0};
  }
}

void KeyboardFingers::OnInjected() {
  FingerKeys::Start();
  inputController->TouchesPassedOn.Add(this, &KeyboardFingers::ReadKeys);
}

void KeyboardFingers::OnDiDestroyed() {
  FingerKeys::Stop();
  for (const Finger& finger : fingers)
    if (finger.IsDown()) Send(finger, TouchPhase::Canceled, TouchSource::CurrentTouchTime());
}

// A long frame can have several keys. What a key does depends on the notes, so the touches of the keys before it are
// judged first.
void KeyboardFingers::ReadKeys() {
  for (const FingerKeyEvent& event : FingerKeys::Take()) {
    FollowPaths(event.timestamp);
    Press(event);
    inputController->PassOnTouches();
  }
  FollowPaths(TouchSource::CurrentTouchTime());
  inputController->PassOnTouches();
}

// ---- Keys

void KeyboardFingers::Press(const FingerKeyEvent& event) {
  const int lane = static_cast<int>(event.key);
  const bool isArrow = lane >= kLanes;
  if (isArrow && event.isDown) PressArrow(event.key, event.timestamp);
  else if (isArrow) std::erase(arrowsDown, event.key);
  else if (event.isDown) PressLane(lane, event.timestamp);
  else ReleaseLane(lane, event.timestamp);
}

void KeyboardFingers::PressLane(int lane, double timestamp) {
  const bool isAlreadyDown = std::ranges::any_of(fingers, [lane](const Finger& finger) { return finger.keys[lane]; });
  if (isAlreadyDown || !SongTakesTouches() || !perfectLine->Locate()) return;
  const float side = perfectLine->SideOfLane(lane);
  if (IsCoveredByUI(side)) return;

  auto sliding = std::ranges::find_if(fingers, [this](const Finger& finger) { return SwitchHoldOf(finger); });
  if (sliding != fingers.end() && !IsNoteDue(lane, SongTimeAt(timestamp))) {
    sliding->keys[lane] = true;
    return;
  }
  Finger& finger = *std::ranges::find(fingers, false, &Finger::IsDown);  // there are as many fingers as lane keys
  finger.keys[lane] = true;
  finger.side = side;
  Send(finger, TouchPhase::Began, timestamp);
  if (!arrowsDown.empty() && timestamp - swipeTimestamp <= kEarlyArrow) Swipe(finger, timestamp);
}

void KeyboardFingers::ReleaseLane(int lane, double timestamp) {
  for (Finger& finger : fingers) {
    if (!finger.keys[lane]) continue;
    finger.keys[lane] = false;
    if (!finger.IsDown()) Send(finger, TouchPhase::Ended, timestamp);
  }
}

void KeyboardFingers::PressArrow(FingerKey arrow, double timestamp) {
  const Vec2 pressed = DirectionOfArrow(arrow);
  swipeDirection = pressed;
  swipeTimestamp = timestamp;
  for (FingerKey other : arrowsDown) {
    const Vec2 held = DirectionOfArrow(other);
    const bool isAtRightAngles = (held.x == 0) != (pressed.x == 0);
    if (isAtRightAngles) swipeDirection = swipeDirection + held;
  }
  arrowsDown.push_back(arrow);
  if (!SongTakesTouches()) return;
  for (const Finger& finger : fingers)
    if (finger.IsDown()) Swipe(finger, timestamp);
}

// ---- Touches

// Moves the finger and puts it back at once, because it may be holding another note.
void KeyboardFingers::Swipe(const Finger& finger, double timestamp) {
  Send(finger, TouchPhase::Moved, timestamp, swipeDirection * perfectLine->SwipeLength());
  Send(finger, TouchPhase::Moved, timestamp);
}

void KeyboardFingers::FollowPaths(double timestamp) {
  if (!SongTakesTouches()) return;
  for (Finger& finger : fingers) {
    const BaseSwitchHoldInteraction* note = SwitchHoldOf(finger);
    if (!note) continue;
    int leftmost = kLanes, rightmost = 0;
    for (int lane = 0; lane < kLanes; ++lane) {
      if (!finger.keys[lane]) continue;
      leftmost = std::min(leftmost, lane);
      rightmost = lane;
    }
    const float path = PerfectLine::SideOfPath(*note, SongTimeAt(timestamp)).value_or(finger.side);
    finger.side = std::clamp(path, perfectLine->SideOfLane(leftmost), perfectLine->SideOfLane(rightmost));
    Send(finger, TouchPhase::Moved, timestamp);
  }
}

void KeyboardFingers::Send(const Finger& finger, TouchPhase phase, double timestamp, Vec2 swipe) {
  perfectLine->Send({phase, finger.id, finger.side, swipe, timestamp});
}

// ---- The song

bool KeyboardFingers::SongTakesTouches() const {
  using State = GameController::StateType;
  const State state = gameController->CurrentState();
  return state == State::Playing || state == State::SongIntro || state == State::WaitingForInputOnInteractions;
}

// Returns whether a dialog or button covers this point. Keys must not press buttons.
bool KeyboardFingers::IsCoveredByUI(float side) const {
  const Vec2 place = perfectLine->PlaceOnScreen(side);
  return Gui::Covers(place) || (eventSystem && !eventSystem->RaycastAll(place).empty());
}

bool KeyboardFingers::IsNoteDue(int lane, double songTime) const {
  return std::ranges::any_of(visibleInteractions->All(), [&](const Ref<Interaction>& note) {
    return note->Info().FirstLaneIndex() == lane && !note->IsBeingHandled() && !note->LogicComplete() &&
           songTime >= note->UnmodifiedHitZoneStartTime();
  });
}

const BaseSwitchHoldInteraction* KeyboardFingers::SwitchHoldOf(const Finger& finger) const {
  if (!finger.IsDown()) return nullptr;
  const TouchRouting::TouchInputWrapper* touch = touchRouting->TouchesByFingerId().Find(finger.id);
  if (!touch) return nullptr;
  const auto* note = As<const BaseSwitchHoldInteraction>(touch->InteractionClaimingTouch.get());
  return note && !note->LogicComplete() ? note : nullptr;
}

double KeyboardFingers::SongTimeAt(double timestamp) const {
  return gameController->SongTime() - (TouchSource::CurrentTouchTime() - timestamp) / 1000;
}

}  // namespace lumaro
