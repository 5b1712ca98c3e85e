#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// Tells a newcomer what the best possible score is at each difficulty.
class DifficultyScoringExplainedDialog final : public UIDialog {
 public:
  void OnInjected() override;

 private:
  Ref<Transform> rows;
  Ref<UIButton> continueButton;

 public:
  using Authored =
      Fields<UIDialog, &DifficultyScoringExplainedDialog::rows, &DifficultyScoringExplainedDialog::continueButton>;
};

}  // namespace lumaro
