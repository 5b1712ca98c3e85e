#include "game/frontend/home/SoftgateInfoDialog.h"

#include "game/frontend/home/PlaySongScreenController.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void SoftgateInfoDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  ActAtTap(*this, playButton, {this, [this] {
                                 Close();
                                 playSong->TryPlaySong();
                               }});
}

}  // namespace lumaro
