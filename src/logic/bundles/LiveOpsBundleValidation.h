#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/bundles/LiveOpsBundleUtils.h"
#include "logic/utilities/LiveOpsValidationResult.h"

namespace lumaro::logic {

// Whether a bundle is whole: its pictures, its price, its time, its title, and rewards that suit its kind.
struct LiveOpsBundleValidation {
  static LiveOpsValidationResult ValidateLiveOpsBundle(
      const BaseLiveOpsBundleTemplate& bundle, const GameConfig& gameConfig, const BeatmapUsageData& allBeatmapsInGame,
      const LiveOpsBundleConfig& bundleConfig, DateTime now);
  static LiveOpsValidationResult ValidateLiveOpsBundles(
      const Table<BaseLiveOpsBundleTemplate>& bundles, const GameConfig& gameConfig,
      const BeatmapUsageData& allBeatmapsInGame, const LiveOpsBundleConfig& bundleConfig, DateTime now);
  static std::string GetStreamableImageError(const imagestreaming::StreamableImage* image);  // empty: it can be loaded
};

}  // namespace lumaro::logic
