#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/shop/bundles/LiveOpsBundleUtils.h"
#include "logic/utilities/LiveOpsValidationResult.h"

namespace lumaro::logic {

// Checks whether a bundle is complete: its pictures, price, time, title, and rewards that fit its kind.
struct LiveOpsBundleValidation {
  static LiveOpsValidationResult ValidateLiveOpsBundle(
      const BaseLiveOpsBundleTemplate& bundle, const GameConfig& gameConfig, const BeatmapUsageData& allBeatmapsInGame,
      const LiveOpsBundleConfig& bundleConfig, DateTime now);
  static LiveOpsValidationResult ValidateLiveOpsBundles(
      const Table<BaseLiveOpsBundleTemplate>& bundles, const GameConfig& gameConfig,
      const BeatmapUsageData& allBeatmapsInGame, const LiveOpsBundleConfig& bundleConfig, DateTime now);
  // Returns an empty text if the picture can be loaded.
  static std::string GetStreamableImageError(const imagestreaming::StreamableImage* image);
};

}  // namespace lumaro::logic
