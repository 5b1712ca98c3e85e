#pragma once
#include "logic/RuleRecords.h"
#include "model/config/rewards.fwd.h"
#include "model/vantor.model.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {

// Creates the stored record of a reward without random content. The caller sets the record's source.
struct RewardRecords {
  static Ptr<model::BeatmapRewardTO> ForBeatmap(DrovikRoot& root, const config::BeatmapRewardTemplate& reward);
  static Ptr<model::CurrencyRewardTO> ForCurrency(DrovikRoot& root, const config::CurrencyRewardTemplate& reward);
  static Ptr<model::CardRewardTO> ForCards(DrovikRoot& root, const config::CardRewardTemplate& reward);
  static Ptr<model::BasicTemplateRewardTO> ForTemplate(DrovikRoot& root, config::BaseRewardTemplate& reward);
};

}  // namespace lumaro::logic
