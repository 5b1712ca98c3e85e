#pragma once
#include "logic/requirements/Conditions.h"
#include "logic/rewards/StoredRewardKind.h"

namespace lumaro::logic {

// What the campaign adds to the lists of the rules.
std::span<const Condition> SongConditions();
std::span<const Condition> ProgressConditions();  // boxes, stars, gates
std::vector<RewardKind> CampaignRewardKinds();    // money, songs, boxes, cards
std::vector<StoredRewardKind> StoredCampaignRewardKinds();

}  // namespace lumaro::logic
