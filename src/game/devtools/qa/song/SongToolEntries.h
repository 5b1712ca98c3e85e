#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class GameBehaviourController;
class GameController;

// Adds the menu entries that need a song. They show and hide parts of it, skip through it, and log its state.
class SongToolEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  Inject<BeatmapInstance> beatmapInstance;
  Inject<GameBehaviourController> gameBehaviourController;
  Inject<GameController> gameController;
  Inject<RhythmGameTweakables> tweakables;
};

}  // namespace lumaro
