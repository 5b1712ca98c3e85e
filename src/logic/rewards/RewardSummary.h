#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "model/config/rewards.fwd.h"

namespace lumaro::logic {

// Summarises a list of rewards, for code that checks content.
struct RewardSummary {
  int NumSongs = 0, NumCards = 0, NumHardCurrency = 0, NumHardGatePasses = 0, NumBoxes = 0, NumCosmetics = 0,
      NumOthers = 0;
  std::vector<std::string> Faults;  // errors of single rewards
  static RewardSummary Create(const List<config::BaseRewardTemplate>& rewards, const GameConfig& gameConfig,
                              const BeatmapUsageData& playableSongs);
};

}  // namespace lumaro::logic
