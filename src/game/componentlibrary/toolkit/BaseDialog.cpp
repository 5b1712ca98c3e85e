#include "game/componentlibrary/toolkit/BaseDialog.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"

namespace lumaro {

static constexpr float kDialogFadeSeconds = 0.2f;

void BaseDialog::TransitionDialogIn(Callback<> onComplete) {
  Owner()->SetActive(true);
  isClosed = closing = false;
  onTransitionedIn = std::move(onComplete);
  if (auto* group = GetComponent<CanvasGroup>(); group && !TransitionInAnim_New) group->SetAlpha(0);
  Run(TransitionInAnim_New, 1, {this, &BaseDialog::TransitionInComplete});
}

void BaseDialog::TransitionDialogOut() { Run(TransitionOutAnim_New, 0, {this, &BaseDialog::TransitionOutComplete}); }

void BaseDialog::Run(const Ref<FlowMotion>& animation, float alpha, const Callback<>& whenDone) {
  StopWaiting();
  if (animation) {
    animation->Settings.OnSequenceComplete.Add(whenDone);
    animation->PlayFromStart();
  } else if (auto* group = GetComponent<CanvasGroup>()) {
    fade = FadeTo(*group, alpha, kDialogFadeSeconds);
    fade.OnComplete().Add(whenDone);
  } else {
    whenDone();
  }
}

// Removes only this dialog's own callbacks, because other code can use the same animations.
void BaseDialog::StopWaiting() {
  fade.Kill();
  if (TransitionInAnim_New)
    TransitionInAnim_New->Settings.OnSequenceComplete.Remove({this, &BaseDialog::TransitionInComplete});
  if (TransitionOutAnim_New)
    TransitionOutAnim_New->Settings.OnSequenceComplete.Remove({this, &BaseDialog::TransitionOutComplete});
}

void BaseDialog::TransitionInComplete() {
  StopWaiting();
  if (auto* group = GetComponent<CanvasGroup>()) group->interactable = true;
  if (Callback<> onComplete = std::exchange(onTransitionedIn, {})) onComplete();
  if (afterTransitionIn) afterTransitionIn();
}

void BaseDialog::TransitionOutComplete() {
  StopWaiting();
  isClosed = true;
  if (DestroyOnClose()) Destroy(Owner());
  else Owner()->SetActive(false);
  InformClosedListeners();
}

void BaseDialog::Close() {
  if (isClosed || std::exchange(closing, true)) return;
  TransitionDialogOut();
}

void BaseDialog::Close(Callback<> onComplete) {
  if (onComplete && isClosed) return onComplete();
  if (onComplete) Closed.Add({this, [onComplete](QVBaseDialog*) { onComplete(); }});
  Close();
}

// This is not a member, because the task must continue after the dialog was destroyed.
static Task<> UntilClosed(Ref<BaseDialog> dialog) {
  while (dialog && !dialog->IsClosed()) co_await NextFrame();
}

Task<> BaseDialog::CloseAsync() {
  Close();
  return UntilClosed(this);
}

}  // namespace lumaro
