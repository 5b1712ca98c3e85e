#pragma once
#include "game/rhythmgame/surroundings/SongBox.h"
#include "game/rhythmgame/surroundings/visualizer/VisualizerActionPool.h"

namespace lumaro {

// The visual highlight that sends a wave of light through the SongBox.
class SongBoxWaveTrigger final : public VisualizerActionTrigger {
 public:
  void TriggerActions() override { box->StartWave(); }

 private:
  Ref<SongBox> box;

 public:
  using Authored = Fields<VisualizerActionTrigger, &SongBoxWaveTrigger::box>;
};

}  // namespace lumaro
