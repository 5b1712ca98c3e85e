#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class PlaySongScreenController;
class UIButton;

// Tells the player that a song gives no coins while all boxes are full. The player can play it anyway.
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
