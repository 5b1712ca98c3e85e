#pragma once
#include "game/rhythmgame/SongClasses.h"
#include "model/config/gameplay.h"

namespace lumaro::logic {
class UserPlayerCustomisations;
}

namespace lumaro {

// How far from the perfect moment a touch may be for a score type, and what that type is worth.
// Fractions are of half the note's scoring window.
struct ScoreTypeData {
  lumaro::ScoreType ScoreType{};
  float DefaultMaximumFractionOfTargetArea = 0;
  float FlickMaximumFractionOfTargetArea = 0;
  int Score = 0;                  // before the streak's multiplier
  int IntermediateBeatScore = 0;  // of a switch-hold's beat
};

// The score types of a song.
class ScoringData final : public Object {
 public:
  void Initialise();

  const std::vector<ScoreType>& ScoreTypesToConsider() const { return scoreTypesToConsider; }  // as configured
  const std::vector<ScoreTypeData>& ScoreTypeDataItems() const { return items; }               // the narrowest first
  const OrderedMap<ScoreType, ScoreTypeData>& ScoreTypeDataByScoreType() const { return byScoreType; }
  bool SnapsToPerfect(ScoreType scoreType) const;  // the note then shows the hit as made at the perfect moment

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
