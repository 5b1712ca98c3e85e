#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class DeluxeBeatmapsClient;
class Face;
class FlowChain;

// Explains deluxe beatmaps and how to get them. Shown when they become available, and when the player asks. It plays
// one of its chains, and then closes by itself. Input is locked meanwhile, but a touch can skip steps of the chain.
class DeluxeUnlockedStandaloneDialog final : public UIDialog {
 public:
  static void Explain(ScreenManager& screens);
  void Setup(bool explained) { showExplained = explained; }  // applies to the next time the dialog opens

 protected:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;

 private:
  Task<> PlayAndClose();
  const Ref<FlowChain>& Flow() const { return showExplained ? showExplainedFlow : showUnlockedFlow; }

  Inject<DeluxeBeatmapsClient> deluxeTexts;
  Ref<Face> face;
  Ref<FlowChain> showUnlockedFlow, showExplainedFlow;
  bool showExplained = false;

 public:
  using Self = DeluxeUnlockedStandaloneDialog;
  using Authored = Fields<UIDialog, &Self::face, &Self::showUnlockedFlow, &Self::showExplainedFlow>;
};

}  // namespace lumaro
