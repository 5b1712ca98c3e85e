#pragma once
#include "logic/RuleRecords.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/requirements.fwd.h"
#include "model/config/rewards.fwd.h"
#include "model/config/shop.fwd.h"
#include "model/vantor.model.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {

class LiveOpsBundlesSystem;

// Creates the reward records of a bundle, and reads the records of a purchase.
class PurchasingUtils final : public Object {
 public:
  using Beatmaps = std::vector<config::BeatmapTemplate*>;
  struct RewardSourceData {
    model::RewardSource RewardSource = model::RewardSource::Unknown;
    config::BeatmapRewardSource BeatmapRewardSource = config::BeatmapRewardSource::NA;
  };

  // Returns null for rewards that bundles cannot contain. `baseTemplateId` and `index` identify the reward's box.
  Ptr<model::BaseRewardTO> CreateReward(std::uint32_t baseTemplateId, config::BaseRewardTemplate& rewardTemplate,
                                        RewardSourceData rewardSourceData, int index);

  // These functions add the songs that are not in the list yet, including those in bundles.
  static void GetBeatmapsFromRewardCollection(
      const model::BaseRewardCollectionTO* rewardCollection, Beatmaps& toPopulate);
  static void GetBeatmapPoolFromRewardCollection(
      const model::BaseRewardCollectionTO* rewardCollection, Beatmaps& toPopulate);
  static int ExtractTotalCurrencyAmount(
      const List<model::BaseRewardTO>& rewardTOs, const config::CurrencyDefinition* currency);

 private:
  Inject<GameConfig> gameConfig;
  Inject<LiveOpsBundlesSystem> bundles;
};

}  // namespace lumaro::logic
