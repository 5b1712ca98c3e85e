#include "game/ui/screens/UIDialog.h"

namespace lumaro {

void UIDialog::Enter(Callback<> onTransitionComplete) {
  Logger::LogCh("UI", "Screen Enter: ", FullName(ClassType().key));
  if (CanEnter()) eventBus->Fire(UIDialogEnterEvent{this});
  OnDialogEnter.Dispatch(this);
  UIScreen::Enter(std::move(onTransitionComplete));
}

void UIDialog::Close(Callback<> onComplete) {
  eventBus->Fire(UIDialogCloseEvent{this});
  OnDialogClose.Dispatch(this);
  UIScreen::Close(std::move(onComplete));
}

void UIDialog::Show() {
  if (!CanEnter()) return LogInvalidState("Trying to Show screen ");
  eventBus->Fire(UIDialogShowEvent{this});
  Owner()->SetActive(true);
  SetState(ScreenState::TransitioningIn);
  StartCoroutine(ShowSequence());
}

Task<> UIDialog::ShowSequence() {
  Transition transition(*this);
  if (showAnimation) co_await showAnimation->PlayCoroutine();
  SetState(ScreenState::Active);
  transition.End();
}

void UIDialog::Hide() {
  if (!CanClose()) return LogInvalidState("Trying to Hide screen ");
  eventBus->Fire(UIDialogHideEvent{this});
  SetState(ScreenState::TransitioningOut);
  StartCoroutine(HideSequence());
}

Task<> UIDialog::HideSequence() {
  Transition transition(*this);
  if (hideAnimation) co_await hideAnimation->PlayCoroutine();
  SetState(ScreenState::Inactive);
  transition.End();
  Owner()->SetActive(false);
}

void UIDialog::OnDestroyed() {
  OnDialogEnter.RemoveAll();
  OnDialogClose.RemoveAll();
  UIScreen::OnDestroyed();
}

}  // namespace lumaro
