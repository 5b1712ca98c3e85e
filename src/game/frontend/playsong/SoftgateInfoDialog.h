#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class PlaySongScreenController;
class UIButton;

// Says that a song earns nothing while all boxes are full, and lets the player play it anyway.
class SoftgateInfoDialog final : public UIDialog {
 public:
  void OnInjected() override;

 private:
  Inject<PlaySongScreenController> playSong;
  Ref<UIButton> playButton, closeButton;

 public:
  using Authored = Fields<UIDialog, &SoftgateInfoDialog::playButton, &SoftgateInfoDialog::closeButton>;
};

}  // namespace lumaro
