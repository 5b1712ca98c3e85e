#pragma once
#include <optional>

#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class IRhythmGameFlowListener;
class IRhythmGameHUD;
class IRhythmGameScreens;
class NoxAudio;
class SongIntro;
class SongRewind;
class SongStart;
class TouchRouting;
class VisibleInteractions;
class WaitForInput;

struct GameControllerAboutToQuitBeforeEnd {
  int State = 0;  // a value of GameController::StateType
};

// Handles pause and resume, restart and retry, and quitting a song.
class SongBreaks final : public Object {
 public:
  void SetupUI();

  void OnPauseButtonPressed();  // does nothing while the player holds a note
  void HandlePause();
  void OnResumeButtonPressed();
  void OnSkippedTo(double songTime);  // a paused song then resumes there
  void OnRestartButtonPressed(Callback<> cancelled);
  void OnEndNowButtonPressed(Callback<> cancelled);
  void GoStraightToResults();

  void Retry(Func<Task<>> closeResults);  // from the results screen, with the intro

  bool IsResuming() const;  // the song is still being rewound

  // ---- For the beatmap editor
  void PauseMusic();
  void ResumeMusic();
  void SkipToTimeForBeatmapEditor(float time);  // creates the notes again

 private:
  Task<> TransitionAndRetry(bool showIntro, Func<Task<>> closeResults);
  float TimeToResumeAt() const;
  float ShortlyBefore(double songTime) const;

  Inject<config::GameConfig> gameConfig;
  Inject<GameController> gameController;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<SongIntro> songIntro;
  Inject<SongRewind> songRewind;
  Inject<SongStart> songStart;
  Inject<TouchRouting> touches;
  Inject<VisibleInteractions> visibleInteractions;
  Inject<WaitForInput> waitForInput;
  Inject<IRhythmGameFlowListener> rhythmGameFlowListener;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<IRhythmGameScreens> screens;
  Inject<NoxAudio> noxAudio{optional};
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;

  std::optional<float> timeToResumeAt;  // seconds; from the first "Resume" or skip of a pause on
};

}  // namespace lumaro
