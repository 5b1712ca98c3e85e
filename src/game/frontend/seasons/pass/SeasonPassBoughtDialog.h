#pragma once
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// Presents the season pass that the player has just bought.
class SeasonPassBoughtDialog final : public UIDialog {
 public:
  void OnInjected() override {
    UIDialog::OnInjected();
    CloseAtTap(*this, closeButton);
  }

 private:
  Ref<UIButton> closeButton;

 public:
  using Authored = Fields<UIDialog, &SeasonPassBoughtDialog::closeButton>;
};

}  // namespace lumaro
