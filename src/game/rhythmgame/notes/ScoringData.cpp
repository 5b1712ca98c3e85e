#include "game/rhythmgame/notes/ScoringData.h"

#include "logic/cosmetics/UserCosmetics.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro {

namespace {
template <class Row>
auto ValueFor(ScoreType scoreType, const List<Row>& rows) -> decltype(Row::Value) {
  for (const Row& row : rows)
    if (row.ScoreType == scoreType) return row.Value;
  return 0;
}
}  // namespace

void ScoringData::Initialise() {
  const config::TopOfFunnelConfigTemplate& settings = *gameConfig->TopOfFunnelConfig;
  scoreTypesToConsider = settings.DefaultScoreTypesForGame;
  items.clear();
  byScoreType.clear();
  for (ScoreType type : scoreTypesToConsider) {
    ScoreTypeData data{
        type, ValueFor(type, settings.DefaultTargetAreaFractionForScores),
        ValueFor(type, settings.FlickTargetAreaFractionForScores), ValueFor(type, settings.ScoreForScores),
        ValueFor(type, settings.ScoreForSwitchholdIntermediateScores)};
    if (!byScoreType.TryAdd(type, data)) throw Error(Concat("DefaultScoreTypesForGame has ", EnumName(type), " twice"));
    items.push_back(data);
  }
  if (items.empty()) throw Error("DefaultScoreTypesForGame is empty: no touch could be judged");
  SortStable(items, [](const ScoreTypeData& a, const ScoreTypeData& b) {
    return a.DefaultMaximumFractionOfTargetArea <=> b.DefaultMaximumFractionOfTargetArea;
  });
}

bool ScoringData::SnapsToPerfect(ScoreType scoreType) const {
  const auto& settings = *gameConfig->TopOfFunnelConfig;
  bool accurate = customisations && customisations->AccuracyModeEnabled();
  const auto& snapping =
      accurate ? settings.ScoreTypesForPerfectSnapPerfectAlternative : settings.ScoreTypesForPerfectSnap;
  return std::ranges::find(snapping, scoreType) != snapping.end();
}

float ScoringData::GetMaximumFractionOfTargetAreaForDefaultScoreType(
    ScoreType scoreType, const config::GameConfig& gameConfig) {
  return ValueFor(scoreType, gameConfig.TopOfFunnelConfig->DefaultTargetAreaFractionForScores);
}

}  // namespace lumaro
