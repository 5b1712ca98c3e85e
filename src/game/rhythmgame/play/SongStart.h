#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/play/ManualCalibrationEvents.h"

namespace lumaro {

class AudioInfoDataProvider;
class BeatmapInstanceSetupCreator;
class BeatmapPlayer;
class IInteractionVisualFactory;
class IRhythmGameHUD;
class ITrackCreator;
class MusicPlayer;
class MutatorController;
class SongIntro;
class SongTouches;
struct GenerateTrack_Event;

// Prepares and starts a song in the right order:
//   PlayFeature::BindSong(song);         // in the song's container; its header lists further services
//   co_await songStart->Load();          // behind the loading screen
//   songStart->SetUp(trackCreator);
//   songStart->Begin();                  // when the loading screen has disappeared
class SongStart final : public Object {
 public:
  Task<> Load();                                       // loads the beatmap and its music
  void SetUp(const Ref<ITrackCreator>& trackCreator);  // prepares the score, the track and the notes
  void Begin();
  Task<> BeginAgain(bool showSongIntro);  // a new attempt, behind the loading screen
  void RebuildInteractions();             // creates the notes again, and sets the score to 0

 private:
  void PostCalibrationRestartSong(const ManualCalibrationRestartSongEvent&);
  Task<> RestartGameSetupSongTask();

  Inject<logic::GameSetup> gameSetup;
  Inject<AudioInfoDataProvider> audioInfo;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapInstanceSetupCreator> beatmapInstanceSetupCreator;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<GameController> gameController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<GameScoring> gameScoring;
  Inject<MusicPlayer> musicPlayer;
  Inject<MutatorController> mutatorController;
  Inject<ScoringData> scoringData;
  Inject<SongIntro> songIntro;
  Inject<SongTouches> touches;
  Inject<IInteractionVisualFactory> interactionVisualFactory;
  Inject<IRhythmGameHUD> rhythmGameHUD;
  Inject<Signal<GenerateTrack_Event>> generateTrack;
  Inject<Signal<ManualCalibrationRestartSongEvent>> postCalibrationRestartEvent{optional};
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EventBus> eventBus;
};

}  // namespace lumaro
