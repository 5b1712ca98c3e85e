#pragma once
#include "game/rhythmgame/play/HookCustomActions.h"

namespace lumaro {

// Changes how deep the bar, at which notes must be hit, is in the track.
class AnimatePerfectZoneIndentCustomAction final : public AnimatePerfectZoneCustomAction {
  void Show(IRhythmGameAccuracyTarget& view, float share) override { view.SetPerfectZoneIndentLerpValue(share); }

 public:
  using Authored = Fields<AnimatePerfectZoneCustomAction>;
};

}  // namespace lumaro
