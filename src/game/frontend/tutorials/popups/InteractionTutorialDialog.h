#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;
struct ExitingGameEvent;

// Shows how notes are played, before the song in which the player first meets them. Its button comes a little later, so
// that it is looked at. It goes when the player leaves the song.
class InteractionTutorialDialog final : public UIDialog {
 public:
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;

 private:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> ShowButtonLater();
  float CloseButtonDelay() const;  // seconds

  Inject<Signal<ExitingGameEvent>> exitingGameEvent;
  Ref<VideoPlayer> videoPlayer;  // may be missing
  Ref<UIButton> closeButton;
  Ref<FlowMotion> closeButtonAni;  // none: the button is there at once

 public:
  using Authored = Fields<UIDialog, &InteractionTutorialDialog::closeButton, &InteractionTutorialDialog::closeButtonAni,
                          &InteractionTutorialDialog::videoPlayer>;
};

}  // namespace lumaro
