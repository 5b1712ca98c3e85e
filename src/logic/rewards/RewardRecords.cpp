#include "logic/rewards/RewardRecords.h"

#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

Ptr<model::BeatmapRewardTO> RewardRecords::ForBeatmap(DrovikRoot& root, const config::BeatmapRewardTemplate& reward) {
  auto record = New<model::BeatmapRewardTO>(root);
  record->set_Beatmap(reward.Beatmap());
  return record;
}

Ptr<model::CurrencyRewardTO> RewardRecords::ForCurrency(
    DrovikRoot& root, const config::CurrencyRewardTemplate& reward) {
  auto record = New<model::CurrencyRewardTO>(root);
  if (!reward.Currency()) return record;
  record->Currency = New<model::CurrencyAmountTO>(root);
  record->Currency->currency_id = reward.Currency_id;
  record->Currency->amount = reward.Amount;
  return record;
}

Ptr<model::CardRewardTO> RewardRecords::ForCards(DrovikRoot& root, const config::CardRewardTemplate& reward) {
  auto record = New<model::CardRewardTO>(root);
  record->set_Card(reward.card());
  record->amount = reward.amount;
  return record;
}

Ptr<model::BasicTemplateRewardTO> RewardRecords::ForTemplate(DrovikRoot& root, config::BaseRewardTemplate& reward) {
  auto record = New<model::BasicTemplateRewardTO>(root);
  record->rewardTemplate = &reward;
  return record;
}

}  // namespace lumaro::logic
