#pragma once
#include "game/rhythmgame/notes/InteractionInfo.h"

namespace lumaro {

// For those who write beatmaps: a table of how long each note is seen, and how exactly it must be hit for each
// judgement. While GenerateSummary is set, one is written whenever a song's notes are made: a CSV file in the data
// folder's "InteractionData".
class GameInteractionSummaryGenerator final {
 public:
  static inline Static<bool> GenerateSummary;

  GameInteractionSummaryGenerator(const BeatmapInstance& beatmap, const config::GameConfig& gameConfig)
      : beatmap(beatmap), gameConfig(gameConfig) {}
  void RecordInteractionData(const InteractionInfo& info);  // in the order of the beatmap
  void OutputData(const config::BeatmapOverrideTemplate* overrideTemplate) const;

 private:
  std::string FileName(const config::BeatmapOverrideTemplate* overrideTemplate) const;

  const BeatmapInstance& beatmap;
  const config::GameConfig& gameConfig;
  std::string rows;
};

}  // namespace lumaro
