#pragma once
#include "game/devtools/authoring/activator/RhythmGameSetupActivator_TrackData.h"
#include "game/rhythmgame/SongClasses.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "model/songconfig.h"

namespace lumaro {

struct GenerateTrack_Event;
class GameInteractionController;
class GameStreakColorController;
class IRhythmGameBeatLines;
class IRhythmGameTrack;
class RhythmGameSetupActivator_Bendy3DInteractionVisualFactory;
class TrackAccuracyTargetRhythmGame;

// Shows the track and the notes of a beatmap at one time of its song. No music plays, and the notes cannot be played.
// The component needs the context of a song. BindServices must be called for that context first.
class RhythmGameSetupActivator final : public Component {
 public:
  std::uint32_t beatmapTemplateId = 0;
  double songTime = 0;  // seconds
  eTrackCreatorType defaultTrackCreatorType = eTrackCreatorType::Rondel;
  RhythmGameSetupActivator_TrackData ModifiedTrackData;

  // Replaces the song's services that create the visuals of notes and listen to them.
  static void BindServices(DiContainer& song);

  // Call this after changing the beatmap or the track; returns false and changes nothing if the beatmap does not exist.
  bool Activate();
  void ShowAt(double time);
  lumaro::TrackSplineData& TrackSplineData() const { return *trackSplineData; }

 private:
  Inject<songconfig::SongConfig> songConfig;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<TrackGeneratorFactory> trackGeneratorFactory;
  Inject<Signal<GenerateTrack_Event>> generateTrack;
  Inject<lumaro::TrackSplineData> trackSplineData;
  Inject<GameInteractionController> gameInteractionController;
  Inject<RhythmGameSetupActivator_Bendy3DInteractionVisualFactory> interactionVisualFactory;
  Inject<GameStreakColorController> gameStreakColorController;
  Inject<TrackAccuracyTargetRhythmGame> trackAccuracyTargetView;
  Inject<IRhythmGameTrack> track;
  Inject<IRhythmGameBeatLines> beatLines;

 public:
  using Self = RhythmGameSetupActivator;
  using Authored = Fields<Component, &Self::beatmapTemplateId, &Self::songTime, &Self::defaultTrackCreatorType>;
};

}  // namespace lumaro
