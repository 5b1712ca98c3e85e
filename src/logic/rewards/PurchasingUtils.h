#pragma once
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/requirements.fwd.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.fwd.h"
#include "model/vantor.model.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {

// Reads the reward records of a purchase.
struct PurchasingUtils {
  using Beatmaps = std::vector<config::BeatmapTemplate*>;

  // These functions add the songs that are not in the list yet, including those in bundles.
  static void GetBeatmapsFromRewardCollection(
      const model::BaseRewardCollectionTO* rewardCollection, Beatmaps& toPopulate);
  static void GetBeatmapPoolFromRewardCollection(
      const model::BaseRewardCollectionTO* rewardCollection, Beatmaps& toPopulate);
  static int ExtractTotalCurrencyAmount(
      const List<model::BaseRewardTO>& rewardTOs, const config::CurrencyDefinition* currency);
};

}  // namespace lumaro::logic
