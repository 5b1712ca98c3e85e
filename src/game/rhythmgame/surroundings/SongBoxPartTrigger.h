#pragma once
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/surroundings/visualizer/VisualizerActionPool.h"

namespace lumaro {

// The visual highlight with which a part of the song begins in the SongBox.
class SongBoxPartTrigger final : public VisualizerActionTrigger {
 public:
  void TriggerActions() override { box->Begin(part); }

 private:
  Ref<SongBox> box;
  StageLight::Part part = StageLight::Part::Chorus;

 public:
  using Authored = Fields<VisualizerActionTrigger, &SongBoxPartTrigger::box, &SongBoxPartTrigger::part>;
};

}  // namespace lumaro
