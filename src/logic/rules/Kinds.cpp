#include "logic/campaign/CampaignKinds.h"
#include "logic/cosmetics/CosmeticKinds.h"
#include "logic/liveevents/EventKinds.h"
#include "logic/profile/ProfileKinds.h"
#include "logic/rules/RuleLists.h"
#include "logic/seasons/SeasonKinds.h"
#include "logic/shop/bundles/BundleKinds.h"

namespace lumaro::logic {

template <class TKind> static std::vector<TKind> Join(std::initializer_list<std::vector<TKind>> lists) {
  std::vector<TKind> all;
  for (const std::vector<TKind>& list : lists) all.insert(all.end(), list.begin(), list.end());
  return all;
}

Ref<Conditions> ListConditions() {
  auto conditions = New<Conditions>();
  for (auto some : {SongConditions(), ProgressConditions(), SeasonConditions(), PlayerConditions(), EventConditions()})
    conditions->All.insert(conditions->All.end(), some.begin(), some.end());
  return conditions;
}

void SetRewardKinds() {
  RewardKind::SetAll(Join({CampaignRewardKinds(), CosmeticRewardKinds(), SeasonRewardKinds(), BundleRewardKinds()}));
  StoredRewardKind::SetAll(Join({StoredCampaignRewardKinds(), StoredCosmeticRewardKinds(), StoredBundleRewardKinds()}));
}

}  // namespace lumaro::logic
