#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/play/ManualCalibrationEvents.h"

namespace lumaro {

class BeatmapInstanceSetupCreator;
class BeatmapPlayer;
class FailState;
class HapticFeedbackController;
class IRhythmGameBeatLines;
class IRhythmGameFlowListener;
class IRhythmGameHUD;
class IRhythmGameMissMarkers;
class IRhythmGameScreens;
class IInteractionVisualFactory;
class LaneFeedback;
class MusicPlayer;
class MutatorController;
class NoxAudio;
class RhythmGameTotaliserEventTilesSystem;
class SongIntro;
class SongRewind;
class SongStart;
class StreakVisuals;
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
  void OnRestartButtonPressed();
  void OnEndNowButtonPressed(Callback<> cancelled);
  void GoStraightToResults();

  Task<> Retry();                             // from the results screen, with the intro
  Task<> TransitionAndRetry(bool showIntro);  // behind a loading screen
  void RebuildInteractions();
  void ResetInputListener();

  // ---- For the beatmap editor
  void PauseMusic();
  void ResumeMusic();
  void SkipToTimeForBeatmapEditor(float time);
  void RebuildInteractionsForBeatmapEditorChange() { RebuildInteractions(); }

 private:
  void PostCalibrationRestartSong(const ManualCalibrationRestartSongEvent&) {
    coroutineRunner->StartCoroutine(RestartGameSetupSongTask());
  }
  Task<> ResumeFromPause();
  float TimeToResumeAt() const;
  Task<> RestartGameSetupSongTask();
  Task<> PerformRetry(bool showSongIntro);

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<GameController> gameController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameScoring> gameScoring;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapInstanceSetupCreator> beatmapInstanceSetupCreator;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<FailState> failState;
  Inject<HapticFeedbackController> haptics;
  Inject<LaneFeedback> lanes;
  Inject<MusicPlayer> musicPlayer;
  Inject<MutatorController> mutatorController;
  Inject<SongIntro> songIntro;
  Inject<SongRewind> songRewind;
  Inject<SongStart> songStart;
  Inject<StreakVisuals> streakVisuals;
  Inject<TouchRouting> touches;
  Inject<VisibleInteractions> visibleInteractions;
  Inject<WaitForInput> waitForInput;
  Inject<IRhythmGameBeatLines> beatLineView;
  Inject<IInteractionVisualFactory> interactionVisualFactory;
  Inject<IRhythmGameFlowListener> rhythmGameFlowListener;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<IRhythmGameScreens> screens;
  Inject<IRhythmGameMissMarkers> missMarkers{optional};
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTilesSystem{optional};
  Inject<Signal<ManualCalibrationRestartSongEvent>> postCalibrationRestartEvent{optional};
  Inject<NoxAudio> noxAudio{optional};
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;
};

}  // namespace lumaro
