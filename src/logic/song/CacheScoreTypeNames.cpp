#include "logic/song/CacheScoreTypeNames.h"

#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"

namespace lumaro::logic {

void CacheScoreTypeNames::RebuildScoreTypeNames(const GameConfig& newConfig) {
  scoreTypeNamesByScoreType.clear();
  accuracyScoreTypeNamesByScoreType.clear();
  if (!newConfig.TopOfFunnelConfig) return;
  for (auto& name : newConfig.TopOfFunnelConfig->AccuracyModeScoreTypeNames)
    accuracyScoreTypeNamesByScoreType.emplace(name.scoreType, &name);
  for (auto& name : newConfig.TopOfFunnelConfig->ScoreTypeNames) {
    accuracyScoreTypeNamesByScoreType.emplace(name.scoreType, &name);  // adds the missing names
    scoreTypeNamesByScoreType.emplace(name.scoreType, &name);
  }
}

config::ScoreTypeName* CacheScoreTypeNames::GetScoreTypeName(ScoreType type, bool accurate) const {
  const auto& names = GetScoreTypeNames(accurate);  // the accurate names include all others
  auto found = names.find(type);
  return found == names.end() ? nullptr : found->second.get();
}

}  // namespace lumaro::logic
