#pragma once
#include "engine/tween/Tween.h"
#include "game/componentlibrary/toolkit/QVBaseDialog.h"
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

// A toolkit dialog with animations for opening and closing. Without them, it fades its canvas group, if it has one. A
// tap on the background or the back key does not close it. The game's
// dialogs derive from UIDialog.
class BaseDialog : public QVBaseDialog {
 public:
  void TransitionIn() { TransitionDialogIn(); }
  void TransitionDialogIn(Callback<> onComplete);
  void TransitionOut() { TransitionDialogOut(); }  // the dialog counts as closed after the transition
  void SetAfterTransitionIn(Callback<> action) { afterTransitionIn = std::move(action); }

  bool Closing() const { return closing; }
  void Close() override;
  void Close(Callback<> onComplete);  // calls onComplete at once if the dialog is already closed
  Task<> CloseAsync();
  void CloseFromBackground() override {}
  void CloseFromEscKey() override {}

  void OnDestroyed() override { fade.Kill(); }

 protected:
  void TransitionDialogIn() override { TransitionDialogIn({}); }
  void TransitionDialogOut() override;
  virtual bool DestroyOnClose() const { return true; }
  virtual void TransitionOutComplete();

 private:
  void TransitionInComplete();
  void Run(const Ref<FlowMotion>& animation, float alpha, const Callback<>& whenDone);
  void StopWaiting();

  Ref<FlowMotion> TransitionInAnim_New, TransitionOutAnim_New;
  Callback<> onTransitionedIn, afterTransitionIn;
  Tween fade;
  bool closing = false;

 public:
  using Authored = Fields<QVBaseDialog, &BaseDialog::TransitionInAnim_New, &BaseDialog::TransitionOutAnim_New>;
};

}  // namespace lumaro
