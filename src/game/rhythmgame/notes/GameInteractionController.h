#pragma once
#include "core/injection/DiInjector.h"
#include "game/rhythmgame/notes/Interaction.h"

namespace kestrun::vantor::commands {
struct DeluxeInteractionScoringAnalytics;
}

namespace lumaro {

class MusicPlayerPlaybackTime;
class RhythmGameTotaliserEventTilesSystem;

// All notes of the song, in the order of the beatmap, and the two on which the thumbs rest before it.
// Their logic has a turn at every moment that can score, however long a frame was: the same touches give the same
// points at any frame rate.
class GameInteractionController final : public Object {
 public:
  void CreateInteractions();
  void CleanupInteractions();
  void PassOverUntil(double songTime);  // the song has jumped there: earlier notes do not count as missed

  const std::vector<Ref<Interaction>>& Interactions() const { return interactions; }
  // the game ticks them itself
  const std::vector<Ref<Interaction>>& IntroInteractions() const { return introInteractions; }
  int InteractionCount() const { return static_cast<int>(interactions.size()); }
  double LatestTimeReleventToInteractions() const { return latestTimeReleventToInteractions; }  // seconds of the song

  void TickVisuals(double songTime);
  void TickLogic(double songTime);  // may be earlier than the last one: the song has been wound back

  // What the kinds of notes that only deluxe songs have earned, and what they could have earned.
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
  Inject<MusicPlayerPlaybackTime> musicPlayerPlaybackTime{optional};  // a preview plays without music
  Inject<GameInteractionData> gameInteractionData;
  Inject<ScoringData> scoringData{optional};
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTiles{optional};

  std::vector<Ref<Interaction>> interactions, introInteractions;
  std::vector<double> interactionScoringTimes;  // ascending
  std::size_t nextSongTimeIndex = 0;            // of the first that is still to come
  bool logsEndTime = false;
  double lastSongTime = 0;
  double latestTimeReleventToInteractions = 0;
};

}  // namespace lumaro
