#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/utilities/LiveOpsValidationResult.h"
#include "model/liveopsdeeplinkrewardconfig.h"

namespace lumaro::logic {

// Checks the rewards of a link, as GiftFaults.h describes, and that the game has their songs.
struct LiveOpsDeeplinkValidation {
  using Template = liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardTemplate;

  static LiveOpsValidationResult CreateResult() { return LiveOpsValidationResult("LiveOpsDeeplinkTester"); }
  static LiveOpsValidationResult ValidateLiveDeeplinks(
      const std::vector<const Template*>& templates, const GameConfig& gameConfig,
      const BeatmapUsageData& allBeatmapsInGame, LiveOpsValidationResult result = CreateResult());
};

}  // namespace lumaro::logic
