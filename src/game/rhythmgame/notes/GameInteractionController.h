#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "model/vantor.commands/song.fwd.h"

namespace kestrun::vantor::commands {
struct DeluxeInteractionScoringAnalytics;
}

namespace lumaro {

class MusicPlayerPlaybackTime;
class RhythmGameTotaliserEventTilesSystem;

// Manages all notes of the song in the order of the beatmap, and the two notes for the thumbs before the song. The
// logic of the notes is ticked at each time that can give points, even within a long frame. So the same touches always
// give the same points, whatever the frame rate is.
class GameInteractionController final : public Object {
 public:
  void CreateInteractions();
  void CleanupInteractions();
  void PassOverUntil(double songTime);  // called when the song jumps; earlier notes then do not count as missed

  const std::vector<Ref<Interaction>>& Interactions() const { return interactions; }
  // The GameController ticks these notes.
  const std::vector<Ref<Interaction>>& IntroInteractions() const { return introInteractions; }
  int InteractionCount() const { return static_cast<int>(interactions.size()); }
  double LatestTimeReleventToInteractions() const { return latestTimeReleventToInteractions; }  // seconds of the song

  void TickVisuals(double songTime);
  void TickLogic(double songTime);  // songTime can be lower than in the last call, for example after a rewind

  // Returns the score of the kinds of notes that only deluxe songs have, and the maximum score for them.
  Ptr<kestrun::vantor::commands::DeluxeInteractionScoringAnalytics> GetDeluxeScoringAnalytics() const;

 private:
  Ref<Interaction> CreateInteraction(InteractionInfo info);
  void CollectScoringTimes();
  void MarkStars();
  void WriteSummary() const;
  void CreateIntroInteractions();
  InteractionInfo CreateIntroInfo(int id, int laneIndex) const;
  void DoLogicTick(double songTime);

  Inject<DiInjector> injector;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<logic::GameSetup> gameSetup;
  Inject<BeatmapInstance> beatmapInstance;
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime{optional};  // null in a preview without music
  Inject<GameInteractionData> gameInteractionData;
  Inject<ScoringData> scoringData{optional};
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTiles{optional};

  std::vector<Ref<Interaction>> interactions, introInteractions;
  std::vector<double> interactionScoringTimes;  // in ascending order
  std::size_t nextSongTimeIndex = 0;            // the index of the next time that has not been ticked
  bool logsEndTime = false;
  double lastSongTime = 0;
  double latestTimeReleventToInteractions = 0;
};

}  // namespace lumaro
