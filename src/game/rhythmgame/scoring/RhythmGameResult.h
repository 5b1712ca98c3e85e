#pragma once
#include "core/logging/remote/LogFields.h"
#include "game/rhythmgame/scoring/GameScoring.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

using vantor::commands::SongResultType;

// The result of a song, which is then graded and shown to the player.
class RhythmGameResult final : public Object {
 public:
  Ref<logic::GameSetup> GameSetup;
  Ptr<config::BeatmapTemplate> Beatmap;
  SongResultType ResultType{};
  OrderedMap<ScoreType, int> ScoreTypeCounts;
  GameInteractionTypeDictionary<TrackedInteractionData> InteractionTypeCounts;
  int ScoreForInteractions = 0;
  int ScoreForStages = 0;
  int AbsoluteMaxScoreForStages = 0;
  int CheckpointReached = 0;  // the number of stars
  int MaxStreak = 0;
  float MaxStreakMultiplier = 0;
  std::optional<LogFields> FullDebugOutput;  // for developers; sent to the log server
};

}  // namespace lumaro
