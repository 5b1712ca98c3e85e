#pragma once
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"

namespace lumaro {

// Shows the tutorial overlay and an instruction for one behaviour. It does nothing if there is no overlay.
class TutorialOverlayUse final {
 public:
  using TextInstruction = IRhythmGameTutorialOverlay::TextInstruction;
  void Show(bool fast) {
    if (overlay && !token) token = overlay->Show(fast);
  }
  void Hide() {
    if (overlay && token) overlay->Hide(*token);
    token.reset();
  }
  void Say(TextInstruction text) {
    if (overlay) overlay->ShowTextInstruction(text, /*hideAllOthers=*/true);
  }
  void Say(std::string_view textLoc) {
    if (overlay) overlay->ShowGenericTextInstruction(textLoc, /*hideAllOthers=*/true);
  }
  void SayNothing() {
    if (overlay) overlay->HideTextInstructions();
  }
  void Release() {
    if (token) SayNothing();
    Hide();
  }
  std::string_view IsReleasedForLog() const {
    if (!token) return "{token is null}";
    return overlay->IsOverlayVisible() ? "False" : "True";
  }

 private:
  Inject<IRhythmGameTutorialOverlay> overlay{optional};
  std::optional<int> token;
};

}  // namespace lumaro
