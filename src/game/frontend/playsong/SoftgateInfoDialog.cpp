#include "game/frontend/playsong/SoftgateInfoDialog.h"

#include "game/frontend/playsong/PlaySongScreenController.h"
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
