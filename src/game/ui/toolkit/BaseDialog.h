#pragma once
#include "engine/tween/Tween.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/toolkit/QVBaseDialog.h"

namespace lumaro {

// A toolkit dialog that comes and goes with its own animations, or with a short fade where it has a canvas group.
// Neither the background nor the back key closes it. The game does not use it: its dialogs are UIDialogs.
class BaseDialog : public QVBaseDialog {
 public:
  void TransitionIn() { TransitionDialogIn(); }
  void TransitionDialogIn(Callback<> onComplete);
  void TransitionOut() { TransitionDialogOut(); }  // it counts as closed afterwards
  void SetAfterTransitionIn(Callback<> action) { afterTransitionIn = std::move(action); }

  bool Closing() const { return closing; }
  void Close() override;
  void Close(Callback<> onComplete);  // at once for one that has closed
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
