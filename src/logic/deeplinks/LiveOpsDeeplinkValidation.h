#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/utilities/LiveOpsValidationResult.h"
#include "model/liveopsdeeplinkrewardconfig.h"

namespace lumaro::logic {

// Checks the rewards of a link. Allowed are songs of the game, certain boxes, cosmetic boxes, and at most one amount of
// gems and one pass.
struct LiveOpsDeeplinkValidation {
  using Template = liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardTemplate;

  static LiveOpsValidationResult CreateResult() { return LiveOpsValidationResult("LiveOpsDeeplinkTester"); }
  static LiveOpsValidationResult ValidateLiveDeeplinks(
      const std::vector<const Template*>& templates, const GameConfig& gameConfig,
      const BeatmapUsageData& allBeatmapsInGame, LiveOpsValidationResult result = CreateResult());
};

}  // namespace lumaro::logic
