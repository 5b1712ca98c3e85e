#pragma once
#include "game/rhythmgame/beatmap/BeatmapInstance.h"

namespace lumaro {

// Decides which notes are simplified because the player has not learned them yet.
class BeatmapInstanceSetupCreator final : public Object {
 public:
  BeatmapInstanceSetup CreateBeatmapInstanceSetup(const config::BeatmapTemplate* beatmapTemplate);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
};

}  // namespace lumaro
