#pragma once
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/UIDialog.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

// Explains what linking the music library does.
class AppleMusicInfoPopup final : public UIDialog {
 public:
  void OnInjected() override {
    UIDialog::OnInjected();
    CloseAtTap(*this, closeButtons);
  }

 private:
  std::vector<Ref<UIButton>> closeButtons;

 public:
  using Authored = Fields<UIDialog, &AppleMusicInfoPopup::closeButtons>;
};

}  // namespace lumaro
