#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/ui/loading/LoadingScreenController.h"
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

 protected:
  // Behind the loading screen of the payment, the dialog opens at once. The player then sees nothing else in between.
  Task<> TransitionIn() override {
    if (!loadingScreen->Showing()) return UIDialog::TransitionIn();
    GetComponent<CanvasGroup>()->SetAlpha(1);
    return {};
  }

 private:
  Inject<LoadingScreenController> loadingScreen;
  Ref<UIButton> closeButton;

 public:
  using Authored = Fields<UIDialog, &SeasonPassBoughtDialog::closeButton>;
};

}  // namespace lumaro
