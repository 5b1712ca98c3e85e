#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// A box waits for a deluxe chart and none has been earned: leads to the songs on which one can be.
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
