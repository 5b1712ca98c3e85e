#pragma once
#include "game/ui/motion/chain/GroupSteps.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class MoveCurveCustomAction;
class SongInfoElement;

// One song of MedalCountAchievedScreen. Its four animation steps are added to those of the dialog, so that all songs
// move together.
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
