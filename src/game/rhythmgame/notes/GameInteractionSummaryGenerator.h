#pragma once
#include "game/rhythmgame/notes/InteractionInfo.h"

namespace lumaro {

// Collects values for a beatmap and its notes, for authors of beatmaps. It writes the time windows of the notes to a
// CSV file in the folder "InteractionData". While GenerateSummary is false, all functions do nothing.
class GameInteractionSummaryGenerator final {
 public:
  static inline Static<bool> GenerateSummary;

  static constexpr std::string_view BEATMAP_ID_DATA_KEY = "Beatmap Id";
  static constexpr std::string_view LANE_WIDTH = "Lane Width";
  static constexpr std::string_view INTERACTION_IDENTIFIER = "Interaction ID";
  static constexpr std::string_view INTERACTION_TIME_BETWEEN_APPEAR_AND_PERFECT = "Time Between Appear And Perfect";
  static constexpr std::string_view INTERACTION_HTFTA_BEFORE_TIME_OFFSET_MULTIPLIER =
      "Half Time For Tap Area Before MaxHitTimeOffsetMultiplier";
  static constexpr std::string_view INTERACTION_HTFTA_AFTER_TIME_OFFSET_MULTIPLIER =
      "Time For Tap Area After MaxHitTimeOffsetMultiplier";
  static constexpr std::string_view INTERACTION_HTFSA_BEFORE_TIME_OFFSET_MULTIPLIER =
      "Time For Scoring Area Before MaxHitTimeOffsetMultiplier";
  static constexpr std::string_view INTERACTION_HTFSA_AFTER_TIME_OFFSET_MULTIPLIER =
      "Time For Scoring Area After MaxHitTimeOffsetMultiplier";
  static constexpr std::string_view INTERACTION_VISUAL_TILE_DEFAULT_HALF_TIME =
      "Half Time For Default Visual Tile Size";
  static constexpr std::string_view INTERACTION_VISUAL_TILE_GENEROUS_HALF_TIME =
      "Half Time For Generous Default Visual Tile Size";
  static constexpr std::string_view INTERACTION_HTFTA_BEFORE_GENEROUS =
      "Half Time For Tap Area Before Applying Generous Area";
  static constexpr std::string_view INTERACTION_HTFTA_AFTER_GENEROUS =
      "Half Time For Tap Area After Applying Generous Area";
  static constexpr std::string_view INTERACTION_VISUAL_TILE_HALF_TIME_FOR_APLUS = "Perfect+ Tap Time";
  static constexpr std::string_view INTERACTION_VISUAL_TILE_HALF_TIME_FOR_A = "Perfect Tap Time";
  static constexpr std::string_view INTERACTION_VISUAL_TILE_HALF_TIME_FOR_B = "Great Tap Time";
  static constexpr std::string_view INTERACTION_VISUAL_TILE_HALF_TIME_FOR_C = "Good Tap Time";

  static void RefreshGenerator();  // deletes all entries
  static void Setup(Ptr<config::BeatmapTemplate> beatmapTemplate,
                    Ptr<config::BeatmapOverrideTemplate> overrideTemplate);
  // The first value of a key is kept. Recording it again logs an error.
  static void RecordData(std::string_view key, std::string data);
  static void RecordInteractionData(const InteractionInfo& info, std::string_view key, std::string data);
  static void RecordTimingWindows(const InteractionInfo& info, const BeatmapInstance& beatmap,
                                  const config::GameConfig& gameConfig);
  static void OutputData();  // writes the notes with the ids 0, 1, 2 and so on, until an id is missing

 private:
  using Entries = OrderedMap<std::string, std::string>;
  struct Summary {
    OrderedMap<int, Entries> interactionsById;
    Entries dataEntries;
    Ptr<config::BeatmapTemplate> beatmapTemplate;
    Ptr<config::BeatmapOverrideTemplate> overrideTemplate;
  };
  static std::string FileName();

  static Static<Summary> generator;
};

}  // namespace lumaro
