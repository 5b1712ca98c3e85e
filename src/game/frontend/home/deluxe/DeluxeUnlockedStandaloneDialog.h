#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class DeluxeBeatmapsClient;
class Face;
class UIButton;

// Explains deluxe beatmaps and how to get them. Shown when they become available, and when the player asks.
class DeluxeUnlockedStandaloneDialog final : public UIDialog {
 public:
  static void Explain(ScreenManager& screens);
  void Setup(bool explained) { showExplained = explained; }  // applies to the next time the dialog opens
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  Inject<DeluxeBeatmapsClient> deluxeTexts;
  Ref<Face> face;
  Ref<UIButton> closeButton;
  bool showExplained = false;

 public:
  using Authored =
      Fields<UIDialog, &DeluxeUnlockedStandaloneDialog::face, &DeluxeUnlockedStandaloneDialog::closeButton>;
};

}  // namespace lumaro
