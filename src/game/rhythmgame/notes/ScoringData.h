#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro::logic {
class UserPlayerCustomisations;
}

namespace lumaro {

// The time window and the points of a score type. Fractions are relative to half of the note's time window.
struct ScoreTypeData {
  lumaro::ScoreType ScoreType{};
  float DefaultMaximumFractionOfTargetArea = 0;
  float FlickMaximumFractionOfTargetArea = 0;
  int Score = 0;                  // without the streak's multiplier
  int IntermediateBeatScore = 0;  // for a beat within a switch hold
};

// The score types of a song.
class ScoringData final : public Object {
 public:
  void Initialise();

  // In the order of the configuration.
  const std::vector<ScoreType>& ScoreTypesToConsider() const { return scoreTypesToConsider; }
  // Starts with the smallest time window.
  const std::vector<ScoreTypeData>& ScoreTypeDataItems() const { return items; }
  const OrderedMap<ScoreType, ScoreTypeData>& ScoreTypeDataByScoreType() const { return byScoreType; }
  bool SnapsToPerfect(ScoreType scoreType) const;  // returns whether the visual shows such a hit as perfect

  float GetMaximumFractionOfTargetAreaForDefaultScoreType(ScoreType scoreType) const {
    return GetMaximumFractionOfTargetAreaForDefaultScoreType(scoreType, *gameConfig);
  }
  static float GetMaximumFractionOfTargetAreaForDefaultScoreType(
      ScoreType scoreType, const config::GameConfig& gameConfig);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserPlayerCustomisations> customisations{optional};
  std::vector<ScoreType> scoreTypesToConsider;
  std::vector<ScoreTypeData> items;
  OrderedMap<ScoreType, ScoreTypeData> byScoreType;
};

}  // namespace lumaro
