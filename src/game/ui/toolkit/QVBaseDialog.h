#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A dialog on the stack of QVUIDialogs. It appears and goes without animation, and is destroyed when it closes.
class QVBaseDialog : public Component {
 public:
  // What happens to the open dialogs when this one opens.
  enum class QueueBehaviours { QueueHideCurrent, QueueShowCurrent, ForceCloseCurrent };
  QueueBehaviours QueueBehaviour = QueueBehaviours::QueueHideCurrent;
  Signal<QVBaseDialog*> Closed;

  bool IsClosed() const { return isClosed; }
  virtual void Close();  // only the first call counts
  virtual void CloseClicked() { Close(); }
  virtual void BackClicked() { Close(); }
  virtual void CloseFromBackground() { Close(); }
  virtual void CloseFromEscKey() { CloseFromBackground(); }

  // By the stack.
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
  bool isQueued = false;  // the back key belongs to the one in front

 public:
  using Authored =
      Fields<Component, &QVBaseDialog::QueueBehaviour, &QVBaseDialog::CloseClicked, &QVBaseDialog::BackClicked>;
};

}  // namespace lumaro
