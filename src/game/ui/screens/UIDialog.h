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

// A screen that stands above others, and that the game is told about.
class UIDialog : public UIAnimationScreen {
 public:
  Signal<UIDialog*> OnDialogEnter, OnDialogClose;  // as soon as it is asked for, before any transition

  void Enter(Callback<> onTransitionComplete = {}) override;
  void Close(Callback<> onComplete = {}) override;
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  std::string AnalayticsTrackingName() const override { return ShortName(ClassType().key); }

  // Away for a moment and back, for example behind another dialog: it stays open, and nobody hears of it but its
  // canvas.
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
