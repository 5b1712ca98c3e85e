#pragma once
#include "game/app/IDiUpdater.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class DeveloperSettings;
class PerfectLine;
class ScriptedFinger;
class SongBreaks;

// Plays the song automatically without a fault, so that a tester can reach the results of a perfect game. It plays
// while the device setting or the song's grading type is AllFlawless. It waits while a screen covers the track, because
// it would touch that screen, and pauses the song while the console is shown. Testers and authors of beatmaps have it
// in every song.
class FlawlessPlay final : public Object, public IUpdatableBehaviour {
 public:
  void Update() override;
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  bool IsSongToPlay() const;
  void PauseBehindConsole();
  bool IsTrackCovered();

  Inject<DeveloperSettings> developerSettings;
  Inject<GameController> gameController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<IDiUpdater> updater;
  Inject<PerfectLine> perfectLine;
  Inject<ScriptedFinger> finger;
  Inject<SongBreaks> songBreaks;
  bool isPlaying = false, isTrackCovered = false;
  bool hasPaused = false;     // the song resumes when the console is hidden
  std::int64_t nextLook = 0;  // the number of a frame
};

}  // namespace lumaro
