#pragma once
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class DeviceSettings;
class PerfectLine;
class ScriptedFinger;

// Plays the song without a fault while the device setting or the song's grading type says "all flawless". So a tester
// reaches the results of a perfect play. It waits while a screen covers the track, or it would touch that screen. Every
// song of a developer has one.
class FlawlessPlay final : public Object, public IUpdatableBehaviour {
 public:
  void Update() override;
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  bool IsWanted() const;
  bool IsTrackCovered() const;

  Inject<DeviceSettings> deviceSettings;
  Inject<GameController> gameController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<IDiUpdater> updater;
  Inject<PerfectLine> perfectLine;
  Inject<ScriptedFinger> finger;
  bool isPlaying = false;
};

}  // namespace lumaro
