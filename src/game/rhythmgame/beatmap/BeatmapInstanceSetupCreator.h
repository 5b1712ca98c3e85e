#pragma once
#include "game/rhythmgame/beatmap/BeatmapInstance.h"

namespace lumaro {

// Decides what a player has not learned yet, and plays simplified.
class BeatmapInstanceSetupCreator final : public Object {
 public:
  BeatmapInstanceSetup CreateBeatmapInstanceSetup(const config::BeatmapTemplate* beatmapTemplate);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
};

}  // namespace lumaro
