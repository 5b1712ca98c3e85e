#include "game/ui/popups/WarningPopup.h"

#include "game/ui/theme/Face.h"

namespace lumaro {

void WarningPopup::OnStarted() {
  anim->Settings.OnSequenceComplete.Add({this, [this] { Close(); }});
}

void WarningPopup::Setup(const std::string& text) {
  face->SetText(text);
  anim->PlayFromStart();
}

}  // namespace lumaro
