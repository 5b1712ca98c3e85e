#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class UIButton;

// Explains the best possible score of each difficulty to new players.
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
