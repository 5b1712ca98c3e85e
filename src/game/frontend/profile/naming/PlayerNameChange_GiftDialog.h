#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class PlayerNameChangeScreenController;
class UIButton;

// Tells the player that they received a name change as a gift, and offers to use it at once.
class PlayerNameChange_GiftDialog final : public UIDialog {
 public:
  void Setup(Callback<> whenDone) { onDone = std::move(whenDone); }  // called once, after the name-change dialog
  void OnInjected() override;

 private:
  void OnTransitionOutComplete() override;

  Inject<PlayerNameChangeScreenController> playerNameChangeScreenController;

  Ref<UIButton> claimButton, closeButton;
  Callback<> onDone;
  bool wantsToChangeName = false;

 public:
  using Authored =
      Fields<UIDialog, &PlayerNameChange_GiftDialog::claimButton, &PlayerNameChange_GiftDialog::closeButton>;
};

}  // namespace lumaro
