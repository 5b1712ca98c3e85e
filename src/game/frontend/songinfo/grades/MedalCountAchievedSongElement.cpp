#include "game/frontend/songinfo/grades/MedalCountAchievedSongElement.h"

#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/motion/custom/MoveCurveCustomAction.h"

namespace lumaro {

void MedalCountAchievedSongElement::Setup(const config::BeatmapTemplate& beatmap) { songInfoElement->Setup(beatmap); }

void MedalCountAchievedSongElement::SetupAnimations(
    MultiChainStep& animateInFlow, MultiChainStep& animateUpFlow, MultiChainStep& animateWaitFlow,
    MultiChainStep& animateDownFlow, const Ref<Transform>& animateUpTarget, const Ref<Transform>& animateDownTarget) {
  animateInFlow.steps.push_back(animateIn);
  animateUpFlow.steps.push_back(animateUp);
  animateWaitFlow.steps.push_back(animateWait);
  animateDownFlow.steps.push_back(animateDown);
  moveUpAction->to = animateUpTarget;
  moveDownAction->to = animateDownTarget;
}

}  // namespace lumaro
