#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class DeluxeBeatmapsClient;
class Face;
class UIButton;

// What deluxe charts are and how they are earned: as news when they open to the player, and whenever he asks.
class DeluxeUnlockedStandaloneDialog final : public UIDialog {
 public:
  static void Explain(ScreenManager& screens);
  void Setup(bool explained) { showExplained = explained; }  // for the next time that it opens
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
