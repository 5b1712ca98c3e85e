#pragma once
#include "logic/beatmaps/BeatmapUsageData.h"
#include "logic/profile/BaseSubProfile.h"

namespace lumaro::logic {

// Purchases that the store has begun and not yet confirmed. What they will give is settled already, so nobody else may
// give their songs meanwhile.
class UserPurchasingV2 final : public BaseSubProfile<model::PurchasingProfileTO> {
 public:
  const List<model::PlayerPurchasingItemTO>& GetItems() { return Data().items; }
  bool HasAnyPendingPurchasingRewards();
  const std::vector<BeatmapTemplate*>& GetAllTrackedBeatmaps();
  bool IsTrackingBeatmap(BeatmapTemplate* beatmap);
  void InvalidateBeatmapRewardCache() { reserved.reset(); }

 private:
  std::optional<BeatmapUsageData> reserved;
};

}  // namespace lumaro::logic
