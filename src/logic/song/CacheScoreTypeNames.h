#pragma once
#include "logic/RuleRecords.h"
#include "model/config/scoring.fwd.h"

namespace lumaro::logic {

using config::ScoreType;
template <class T> using ScoreTypeDictionary = std::unordered_map<ScoreType, T>;

// The names of the judgements, such as "Perfect" and "Great". Players who train their accuracy see other names, if
// there are any.
class CacheScoreTypeNames final : public Object {
 public:
  void OnInjected() override { RebuildScoreTypeNames(*gameConfig); }
  void RebuildScoreTypeNames(const GameConfig& newConfig);

  config::ScoreTypeName* GetScoreTypeName(ScoreType type, bool accurate) const;  // null if it has no name
  const ScoreTypeDictionary<Ptr<config::ScoreTypeName>>& GetScoreTypeNames(bool accurate) const {
    return accurate ? accuracyScoreTypeNamesByScoreType : scoreTypeNamesByScoreType;
  }

 private:
  Inject<GameConfig> gameConfig;
  ScoreTypeDictionary<Ptr<config::ScoreTypeName>> scoreTypeNamesByScoreType;
  ScoreTypeDictionary<Ptr<config::ScoreTypeName>> accuracyScoreTypeNamesByScoreType;
};

}  // namespace lumaro::logic
