#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapInstanceSetupCreator;
class BeatmapPlayer;
class ITrackCreator;
class MusicPlayer;
class MutatorController;
class SongBreaks;
class SongTouches;
struct GenerateTrack_Event;
struct UpdateVisualsForStreakMilestone_Event;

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

 private:
  Inject<logic::GameSetup> gameSetup;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<BeatmapInstanceSetupCreator> beatmapInstanceSetupCreator;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<GameController> gameController;
  Inject<GameScoring> gameScoring;
  Inject<MusicPlayer> musicPlayer;
  Inject<MutatorController> mutatorController;
  Inject<ScoringData> scoringData;
  Inject<SongBreaks> songBreaks;
  Inject<SongTouches> touches;
  Inject<Signal<GenerateTrack_Event>> generateTrack;
  Inject<Signal<UpdateVisualsForStreakMilestone_Event>> updateVisuals;
};

}  // namespace lumaro
