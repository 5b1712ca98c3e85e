#include "game/ui/motion/FlowMotion.h"

#include "game/ui/motion/AutoUiScreenCanvasLink.h"

namespace lumaro {

void FlowMotion::OnEnabled() {
  AnimSequencer::OnEnabled();
  // An endless animation must pause while its screen is hidden.
  const bool runsForever =
      Settings.Activation == UIAnimSequencerSettings::ActivationTriggers::OnEnable && Settings.LoopSettings.IsEndless();
  if (!std::exchange(checkedCanvasLink, true) && runsForever) AutoUiScreenCanvasLink::EnsureAttachedToFlowMotion(*this);
}

}  // namespace lumaro
