#include "game/ui/popups/WarningPopup.h"

#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"

namespace lumaro {

void WarningPopup::Warn(ScreenManager& screens, const std::string& text) {
  screens.RequestScreen<WarningPopup>(
      {&screens, [text](WarningPopup* popup) {
         if (!popup) return;
         popup->Setup(text);
         if (popup->CanEnter()) popup->Enter();
       }});
}

void WarningPopup::OnStarted() {
  anim->Settings.OnSequenceComplete.Add({this, [this] { Close(); }});
}

void WarningPopup::Setup(const std::string& text) {
  face->SetText(text);
  anim->Pause();  // PlayFromStart completes an animation that is still playing, and that closes the popup
  anim->PlayFromStart();
}

}  // namespace lumaro
