#include "game/frontend/playsong/SoftgateInfoDialog.h"

#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/ui/buttons/UIButton.h"

namespace lumaro {

void SoftgateInfoDialog::OnInjected() {
  UIDialog::OnInjected();
  closeButton->AddListener({this, [this] { Close(); }});
  playButton->AddListener({this, [this] {
                             Close();
                             playSong->TryPlaySong();
                           }});
}

}  // namespace lumaro
