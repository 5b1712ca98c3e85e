#pragma once
#include "game/app/IDiUpdater.h"
#include "game/config/DeviceSettingValues.h"
#include "game/config/PlayerPrefKeyItem.h"
#include "game/rhythmgame/scoring/RhythmGameResult.h"

namespace lumaro {

class BeatmapPlayer;
class DeveloperSettings;
class FailState;
class GameBehaviourController;
class IRhythmGameBeatLines;
class IRhythmGameFlowListener;
class IRhythmGameHUD;
class IRhythmGameMissMarkers;
class IRhythmGameScreens;
class IReaperGameController;
class MusicPlayer;
class MusicPlayerPlaybackTime;
class SongBreaks;
class SongIntro;
class StreakVisuals;
class WaitForInput;
struct GameBehaviourOptions;
struct PauseResumeOrRestartEvent;

// The state machine of a song. It starts when the scene is loaded, and ends when the flow listener has got the result.
// Each tick updates the track, the notes and the feedback in this order. Other classes in this folder implement the
// individual states.
class GameController final
    : public Object,
      public IUpdatableBehaviour,
      public IDiDestroyedHandler,
      public iPlayerPrefChangedListener<SoftFailOverride> {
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
  // If the music sends no cue within this number of seconds, the song continues without it.
  static constexpr float kLongestWaitForCue = 5;
  static constexpr float kLongestWaitForMusic = 10;  // then the song ends with an error

  void Initialise();  // called after all other objects of the scene are ready
  void StartGame();   // begins a new attempt; called when the loading screen has disappeared
  void SetState(StateType newState);
  void EndSong(SongResultType resultType);

  StateType CurrentState() const { return state; }
  int StateChanges() const { return stateChanges; }  // how often the state was set, also to the same one
  bool HasSongStarted() const { return attempt.hasSongStarted; }
  double SongTime() const;          // seconds
  double SongCompleteTime() const;  // the latest possible end, in seconds
  bool CanSkipSong() const { return state == StateType::Playing; }
  bool BeatmappingMode() const;  // true while an author edits the beatmap; the song then never ends or fails
  bool HideAllFTUEBehaviours() const;
  config::SongTemplate* CurrentSongTemplate() const;
  Ref<RhythmGameResult> GetResult() const;

  void InteractionComplete(const Interaction& note);  // called when the note has its final judgement
  void ResetCompletedInteractions();                  // called when the notes were created again
  bool AllInteractionsComplete() const { return interactionsNotCompleted.empty(); }

  // Ticks the notes up to the time of a touch, which is usually between two frames. The score therefore does not depend
  // on the frame rate.
  void AdvanceLogicTo(double songTime);
  void ContinueFrom(double songTime);  // called when the song has jumped to this time

  void SetupGameBehaviours();
  void DisableBeingAbleToStartGamePlay();  // called when the song's event has ended
  void SkipToNearlyEndOfSong();
  void SkipToEndOfSong();
  void SkipAhead(float seconds);

  float MinimumFrameTime = 0;  // seconds between two ticks; higher on slow devices

  void PlayerPrefChanged(PlayerPrefKeyItem<SoftFailOverride>&) override { SetupGameBehaviours(); }
  void Update() override;
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void StartState(StateType previousState);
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
  bool PrepareSkip();  // returns false if the song cannot be skipped now
  void OnSkippedTo(double songTime);

  Inject<DeveloperSettings> developerSettings;
  Inject<logic::GameSetup> gameSetup;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<MusicPlayer> musicPlayer;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameInteractionData> gameInteractionData;
  Inject<GameScoring> gameScoring;
  Inject<GameBehaviourOptions> gameBehaviourOptions;
  Inject<GameBehaviourController> gameBehaviourController;
  Inject<FailState> failState;
  Inject<SongBreaks> songBreaks;
  Inject<SongIntro> songIntro;
  Inject<StreakVisuals> streakVisuals;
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
  int stateChanges = 0;
  float timeInState = 0, timeSinceTick = 0, timeWaitingForResults = 0;  // seconds
  bool isReadyToTick = false;
  struct Attempt {
    bool hasSongStarted = false, isHudShown = false;
    SongResultType songResultType{};
    double mockedSongTime = 0;  // seconds; used if the song plays automatically
    double lastLogicTime = 0;   // seconds
  } attempt;
  std::unordered_set<int> interactionsNotCompleted;  // the ids of the notes
};

// Fired after the new state has started.
struct GameControllerStateChangedEvent {
  GameController::StateType NewState{}, PreviousState{};
};

}  // namespace lumaro
