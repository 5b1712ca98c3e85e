#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class SwayText;
class UIButton;
struct ExitingGameEvent;

// Explains a new kind of note before the first song that contains it. The close button appears a little later, so that
// the player looks at the explanation. The dialog closes when the player leaves the song.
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
  Ref<VideoPlayer> videoPlayer;  // can be null
  Ref<SwayText> laneKeys;        // a text with the names of the three lanes' keys; can be null
  Ref<UIButton> closeButton;
  Ref<FlowMotion> closeButtonAni;  // null: the button is visible from the start

 public:
  using Authored = Fields<UIDialog, &InteractionTutorialDialog::closeButton, &InteractionTutorialDialog::closeButtonAni,
                          &InteractionTutorialDialog::videoPlayer, &InteractionTutorialDialog::laneKeys>;
};

}  // namespace lumaro
