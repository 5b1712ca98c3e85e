#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class UIButton;

// What the gear opens: the ways to the settings, to the sound's delay and to help.
class OptionsDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void Enter(Callback<> onTransitionComplete = {}) override;
  void CloseFromAnotherUIOnTop();  // tutorials are not told then that the player is back in the menus
  void OnInjected() override;

 private:
  enum class OptionsDialogCloseType { Regular, ClosedByUIOnTop };
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

  Inject<Signal<FtueTriggerEvent>> triggerDispatcher;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> settingsButton, supportButton;
  OptionsDialogCloseType closeType = OptionsDialogCloseType::Regular;

 public:
  using Authored = Fields<UIAnimationScreen, &OptionsDialog::closeButtons, &OptionsDialog::settingsButton,
                          &OptionsDialog::supportButton>;
};

}  // namespace lumaro
