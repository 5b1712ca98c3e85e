#pragma once
#include "game/ui/motion/chain/GroupSteps.h"
#include "model/config.fwd.h"

namespace lumaro {

class MoveCurveCustomAction;
class SongInfoElement;

// A song row of the MedalCountAchievedScreen. Its four steps join those of the dialog, so that all rows move together.
class MedalCountAchievedSongElement final : public Component {
 public:
  void Setup(const config::BeatmapTemplate& beatmap);
  void SetupAnimations(MultiChainStep& animateInFlow, MultiChainStep& animateUpFlow, MultiChainStep& animateWaitFlow,
                       MultiChainStep& animateDownFlow, const Ref<Transform>& animateUpTarget,
                       const Ref<Transform>& animateDownTarget);

 private:
  Ref<SongInfoElement> songInfoElement;
  Ref<BaseChainStep> animateIn, animateUp, animateWait, animateDown;
  Ref<MoveCurveCustomAction> moveUpAction, moveDownAction;

 public:
  using Self = MedalCountAchievedSongElement;
  using Authored = Fields<Component, &Self::songInfoElement, &Self::animateIn, &Self::animateUp, &Self::animateWait,
                          &Self::animateDown, &Self::moveUpAction, &Self::moveDownAction>;
};

}  // namespace lumaro
