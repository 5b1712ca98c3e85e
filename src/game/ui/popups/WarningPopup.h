#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class Face;
class ScreenManager;

// Shows a short text and closes by itself.
class WarningPopup final : public UIDialog {
 public:
  static void Warn(ScreenManager& screens, const std::string& text);  // replaces a warning that is still visible
  void Setup(const std::string& text);
  bool ShouldLockInteractionDuringTransition() const override { return false; }
  void OnStarted() override;

 private:
  Ref<Face> face;
  Ref<FlowMotion> anim;  // the popup closes when this animation ends

 public:
  using Authored = Fields<UIDialog, &WarningPopup::face, &WarningPopup::anim>;
};

}  // namespace lumaro
