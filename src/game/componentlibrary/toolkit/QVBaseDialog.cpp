/*
 * Moves a dialog between shown, queued and closed with two flags; TransitionDialogOut serves both
 * hiding and closing.
 */
#include "game/componentlibrary/toolkit/QVBaseDialog.h"

#include "engine/input/Keyboard.h"

namespace lumaro {

void QVBaseDialog::Close() {
  // The flag has to be set before TransitionDialogOut, which destroys the object only if isClosed
  // is true and otherwise just hides it.
  if (std::exchange(isClosed, true)) return;
  TransitionDialogOut();
  InformClosedListeners();
}

void QVBaseDialog::DialogShown() {
  isQueued = false;
  TransitionDialogIn();
}

void QVBaseDialog::MovedToDialogQueue(bool playTransition) {
  isQueued = true;
  if (playTransition) TransitionDialogOut();
}

void QVBaseDialog::MovedDialogToTop(bool playTransition) {
  isQueued = false;
  if (playTransition) TransitionDialogIn();
}

void QVBaseDialog::CheckForEscKey() {
  if (Keyboard::WentUp(Key::Back) && !isClosed && !isQueued) CloseFromEscKey();
}

void QVBaseDialog::TransitionDialogOut() {
  if (isClosed) Destroy(Owner());
  else Owner()->SetActive(false);
}

}  // namespace lumaro
