#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class Face;
class ScreenManager;

// One sentence that goes by itself.
class WarningPopup final : public UIDialog {
 public:
  static void Warn(ScreenManager& screens, const std::string& text);  // nothing while a warning is shown
  void Setup(const std::string& text);
  bool ShouldLockInteractionDuringTransition() const override { return false; }
  void OnStarted() override;

 private:
  Ref<Face> face;
  Ref<FlowMotion> anim;  // it closes at the end of it

 public:
  using Authored = Fields<UIDialog, &WarningPopup::face, &WarningPopup::anim>;
};

}  // namespace lumaro
