#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class GameBehaviourController;

// Menu entries that need a song: what it shows, and its lessons' state in the log.
class SongToolEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  Inject<GameBehaviourController> gameBehaviourController;
  Inject<RhythmGameTweakables> tweakables;
};

}  // namespace lumaro
