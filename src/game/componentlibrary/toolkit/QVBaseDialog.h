#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The base class of the toolkit's dialogs, which QVUIDialogs manages. It has no animations and is destroyed when it
// closes.
class QVBaseDialog : public Component {
 public:
  // What happens to the current dialog when this one opens.
  enum class QueueBehaviours { QueueHideCurrent, QueueShowCurrent, ForceCloseCurrent };
  QueueBehaviours QueueBehaviour = QueueBehaviours::QueueHideCurrent;
  Signal<QVBaseDialog*> Closed;

  bool IsClosed() const { return isClosed; }
  virtual void Close();  // further calls do nothing
  virtual void CloseClicked() { Close(); }
  virtual void BackClicked() { Close(); }
  virtual void CloseFromBackground() { Close(); }
  virtual void CloseFromEscKey() { CloseFromBackground(); }

  // ---- Called by QVUIDialogs
  virtual bool IsTransitionActive() const { return false; }
  virtual void DialogShown();
  virtual void MovedToDialogQueue(bool playTransition);
  virtual void MovedDialogToTop(bool playTransition);

  void OnUpdate() override { CheckForEscKey(); }

 protected:
  virtual void CheckForEscKey();
  virtual void TransitionDialogIn() { Owner()->SetActive(true); }
  virtual void TransitionDialogOut();
  virtual void InformClosedListeners() { Closed.Dispatch(this); }

  bool isClosed = false;

 private:
  bool isQueued = false;  // true while another dialog is in front; it then ignores the back key

 public:
  using Authored =
      Fields<Component, &QVBaseDialog::QueueBehaviour, &QVBaseDialog::CloseClicked, &QVBaseDialog::BackClicked>;
};

}  // namespace lumaro
