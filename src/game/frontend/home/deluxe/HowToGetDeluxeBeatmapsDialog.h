#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// Shown when a box could give a deluxe beatmap but the player has not earned any. Leads to the songs where the player
// can earn one.
class HowToGetDeluxeBeatmapsDialog final : public UIDialog {
 public:
  void Setup(Callback<> onClose, Callback<> onContinue);
  BackKey OnBackKey() override;
  void OnInjected() override;

 private:
  void GoBack();
  void Continue();

  Ref<UIButton> infoButton, continueButton, backButton;
  Callback<> closed, continued;

 public:
  using Self = HowToGetDeluxeBeatmapsDialog;
  using Authored = Fields<UIDialog, &Self::infoButton, &Self::continueButton, &Self::backButton>;
};

}  // namespace lumaro
