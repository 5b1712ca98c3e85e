#include "game/rhythmgame/play/SongTouches.h"

#include "game/rhythmgame/input/InputController.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/TouchDiagnostics.h"
#include "game/rhythmgame/play/TouchRouting.h"
#include "game/rhythmgame/play/WaitForInput.h"

namespace lumaro {

void SongTouches::Initialise() {
  notes->Initialise();
  inputController->AddInputListener(this);
}

// The input controller belongs to the session, and stops when nobody listens.
void SongTouches::OnDiDestroyed() { inputController->RemoveInputListener(this); }

bool SongTouches::IsPlaying() const { return gameController->CurrentState() == GameController::StateType::Playing; }

bool SongTouches::IsWaitingForInput() const {
  const GameController::StateType state = gameController->CurrentState();
  return state == GameController::StateType::SongIntro ||
         state == GameController::StateType::WaitingForInputOnInteractions;
}

void SongTouches::OnTouchStart(TouchInput& touch) {
  if (touch.StartedOnUI) return;
  diagnostics->OnTouchStart(touch);
  if (IsWaitingForInput()) waitForInput->OnTouchStart(touch);
  else if (IsPlaying()) notes->OnTouchStart_Playing(touch);
  // The song goes on at once, because a quick tap ends before the next update.
  if (gameController->CurrentState() == GameController::StateType::WaitingForInputOnInteractions)
    waitForInput->TickWaitingForInputOnInteractions();
}

void SongTouches::OnDragStart(TouchInput& touch) {
  if (IsWaitingForInput()) waitForInput->OnTouchMoved(touch);
  else if (IsPlaying()) notes->OnDragStart_Playing(touch);
}

void SongTouches::OnDragUpdate(TouchInput& touch) {
  diagnostics->OnDragUpdate(touch);
  if (IsWaitingForInput()) waitForInput->OnTouchMoved(touch);
  else if (IsPlaying()) notes->OnDragUpdate_Playing(touch);
}

void SongTouches::OnDragEnd(TouchInput& touch) {
  if (IsWaitingForInput()) waitForInput->OnTouchMoved(touch);
  else if (IsPlaying()) notes->OnDragEnd_Playing(touch);
}

void SongTouches::OnTouchEnd(TouchInput& touch) {
  frameOfLastTouchEnd = FrameClock::Current().FrameCount();
  diagnostics->OnTouchEnd(touch);
  if (IsWaitingForInput()) waitForInput->OnTouchEnd(touch);
  else if (IsPlaying()) notes->OnTouchEnd_Playing(touch);
}

}  // namespace lumaro
