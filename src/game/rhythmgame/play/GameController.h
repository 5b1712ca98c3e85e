#pragma once
#include "game/app/IDiUpdater.h"
#include "game/config/DeviceSettings.h"
#include "game/rhythmgame/input/InputListener.h"
#include "game/rhythmgame/scoring/RhythmGameResult.h"

namespace lumaro {

class BeatmapPlayer;
class FailState;
class GameBehaviourController;
class IRhythmGameBeatLines;
class IRhythmGameFlowListener;
class IRhythmGameHUD;
class IRhythmGameMissMarkers;
class IRhythmGameScreens;
class IReaperGameController;
class InputController;
class MusicPlayer;
class MusicPlayerPlaybackTime;
class SongBreaks;
class SongIntro;
class StreakVisuals;
class TouchDiagnostics;
class TouchRouting;
class VisibleInteractions;
class WaitForInput;
struct GameBehaviourOptions;
struct PauseResumeOrRestartEvent;

// The state machine of one song, from the loaded scene until the result goes to the flow listener.
// Each tick updates track, notes and feedback in a fixed order. The classes beside it do the work of the single states.
class GameController final
    : public Object,
      public InputListener,
      public IUpdatableBehaviour,
      public IDiDestroyedHandler,
      public iPlayerPrefChangedListener<DeviceSettings::SoftFailOverride> {
 public:
  enum class StateType {
    Initialising,
    TutorialPopups,
    SongIntro,
    WaitingForStart,
    Playing,
    Paused,
    WaitingForInputOnInteractions,
    Failed,
    RewindForMiss,
    SongCompleteWaitingForResults,
    Results,
    CompleteTimeToQuit,
    Retrying
  };
  static constexpr double TIME_AFTER_LAST_INTERACTION_FOR_SONG_OUTRO = 1;  // seconds
  static constexpr float FAIL_STATE_SKIP_MIN_TIME = 0.5f;                  // seconds
  // Seconds to wait for a cue of the music before the song goes on without it.
  static constexpr float kLongestWaitForCue = 5;

  void Initialise();  // last of the scene's objects
  void StartGame();   // when the loading screen has gone
  void SetState(StateType newState);
  void EndSong(SongResultType resultType);

  StateType CurrentState() const { return state; }
  bool HasSongStarted() const { return attempt.hasSongStarted; }
  double SongTime() const;          // seconds
  double SongCompleteTime() const;  // seconds: at the latest
  bool CanSkipSong() const { return state == StateType::Playing; }
  bool BeatmappingMode() const;  // a beatmap is being written: the song has no end and no failure
  bool HideAllFTUEBehaviours() const;
  config::SongTemplate* CurrentSongTemplate() const;
  Ref<RhythmGameResult> GetResult() const;

  void InteractionComplete(const Interaction& note);  // its judgement has ended
  void ResetCompletedInteractions();                  // there are new notes
  bool AllInteractionsComplete() const { return interactionsNotCompleted.empty(); }

  // Runs the notes' logic up to the moment of a touch, which lies between two frames. So the frame rate changes no
  // score.
  void AdvanceLogicTo(double songTime);
  void ContinueFrom(double songTime);  // the song has jumped there
  double GetSongTimeForSplineProgress(double songTimeAtPerfect, float splineProgress) const;
  bool TouchEndedInThisFrame() const { return frameOfLastTouchEnd == FrameClock::Current().FrameCount(); }

  void SetupGameBehaviours();
  void PrepareRetry(bool showSongIntro);
  void DisableBeingAbleToStartGamePlay();  // the song's event has ended
  void SkipToNearlyEndOfSong();
  void SkipToEndOfSong();
  void SkipAhead(float seconds);

  float MinimumFrameTime = 0;  // seconds between two ticks; slow devices need more

  void OnTouchStart(TouchInput& touch) override;
  void OnDragStart(TouchInput& touch) override;
  void OnDragUpdate(TouchInput& touch) override;
  void OnDragEnd(TouchInput& touch) override;
  void OnTouchEnd(TouchInput& touch) override;

  void PlayerPrefChanged(PlayerPrefKeyItem<DeviceSettings::SoftFailOverride>&) override { SetupGameBehaviours(); }
  void Update() override;
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void StartState(StateType previousState);
  void SetupUI();
  void StartStatePaused();
  void StartStatePlaying(StateType previousState);
  void StartStateFinished();
  Task<> ForceSkipToEndOfSong();
  void TickGameController(float deltaTime);
  void TickState(double songTime);
  void TickTrack(double songTime);
  void TickPlaying(double songTime);
  void TickInteractionLogic(double songTime);
  void TickWaitingForStart(double songTime);
  void TickSongCompleteWaitingForResults(double songTime);
  void OnPauseResumeOrRestartEvent(const PauseResumeOrRestartEvent& event);
  void OnGameMusicStarted();
  void OnResultsMusicStarted();
  bool IsPlayedByWorkstation() const;
  bool IsWaitingForInput() const {
    return state == StateType::SongIntro || state == StateType::WaitingForInputOnInteractions;
  }

  Inject<DeviceSettings> deviceSettings;
  Inject<logic::GameSetup> gameSetup;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<MusicPlayer> musicPlayer;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime;
  Inject<InputController> inputController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<GameScoring> gameScoring;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<GameBehaviourController> gameBehaviourController;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<FailState> failState;
  Inject<SongBreaks> songBreaks;
  Inject<SongIntro> songIntro;
  Inject<StreakVisuals> streakVisuals;
  Inject<TouchRouting> touches;
  Inject<TouchDiagnostics> touchDiagnostics;
  Inject<VisibleInteractions> visibleInteractions;
  Inject<WaitForInput> waitForInput;
  Inject<IRhythmGameTrack> trackView;
  Inject<IRhythmGameAccuracyTarget> targetView;
  Inject<IRhythmGameBeatLines> beatLineView;
  Inject<IRhythmGameMissMarkers> missMarkers{optional};
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<IRhythmGameScreens> screens;
  Inject<IRhythmGameFlowListener> rhythmGameFlowListener;
  Inject<IReaperGameController> reaperGameController{optional};
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<IDiUpdater> updater;
  Inject<EventBus> eventBus;
  Inject<Signal<PauseResumeOrRestartEvent>> appPauseOrRestartListener{optional};

  StateType state = StateType::Initialising;
  float timeInState = 0, timeSinceTick = 0, timeWaitingForResults = 0;  // seconds
  bool isReadyToTick = false;
  struct Attempt {  // begins anew with each restart and retry
    bool hasSongStarted = false, isHudShown = false;
    SongResultType songResultType{};
    double mockedSongTime = 0;  // seconds, of a song that plays itself
    double lastLogicTime = 0;   // seconds
  } attempt;
  std::int64_t frameOfLastTouchEnd = -1;
  std::unordered_set<int> interactionsNotCompleted;  // ids
};

// After the new state has begun.
struct GameControllerStateChangedEvent {
  GameController::StateType NewState{}, PreviousState{};
};

}  // namespace lumaro
