#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class UIDialog;

struct UIDialogEnterEvent {
  Ref<UIDialog> Dialog;
};
struct UIDialogCloseEvent {
  Ref<UIDialog> Dialog;
};
struct UIDialogShowEvent {
  Ref<UIDialog> Dialog;
};
struct UIDialogHideEvent {
  Ref<UIDialog> Dialog;
};

// A screen in front of others. It fires events on the event bus when it opens and closes.
class UIDialog : public UIAnimationScreen {
 public:
  Signal<UIDialog*> OnDialogEnter, OnDialogClose;  // fired before the transition starts

  void Enter(Callback<> onTransitionComplete = {}) override;
  void Close(Callback<> onComplete = {}) override;
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  std::string AnalayticsTrackingName() const override { return ShortName(ClassType().key); }

  // Hides the dialog temporarily and shows it again, for example while another dialog is open. The dialog stays open.
  // Only its canvas is told about it.
  virtual void Show();
  virtual void Hide();

  void OnDestroyed() override;

 private:
  Task<> ShowSequence();
  Task<> HideSequence();

  Ref<FlowMotion> showAnimation, hideAnimation;

 public:
  using Authored = Fields<UIAnimationScreen, &UIDialog::showAnimation, &UIDialog::hideAnimation>;
};

}  // namespace lumaro
