#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class GameBehaviourController;

// Adds the menu entries that need a song. They show and hide parts of it, and log the state of its tutorials.
class SongToolEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  Inject<GameBehaviourController> gameBehaviourController;
  Inject<RhythmGameTweakables> tweakables;
};

}  // namespace lumaro
