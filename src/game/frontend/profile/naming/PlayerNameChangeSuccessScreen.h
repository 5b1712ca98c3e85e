#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class SwayText;
class UIButton;

// Shows the player the new name.
class PlayerNameChangeSuccessScreen final : public UIDialog {
 public:
  void Setup(const std::string& newName);
  void OnInjected() override;

 private:
  Ref<UIButton> doneButton;
  Ref<SwayText> newNameLabel;

 public:
  using Authored =
      Fields<UIDialog, &PlayerNameChangeSuccessScreen::doneButton, &PlayerNameChangeSuccessScreen::newNameLabel>;
};

}  // namespace lumaro
