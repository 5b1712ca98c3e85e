#pragma once
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/rewards.fwd.h"
#include "model/vantor.model/rewards.fwd.h"
#include "model/vantor.model/transactions.h"

namespace lumaro::logic {

// A reward that is stored exactly as the content defines it.
class BasicRewardTransactionStep final : public TransactionStepWithTO<model::BasicRewardTransactionStepTO> {
 public:
  BasicRewardTransactionStep() = default;
  explicit BasicRewardTransactionStep(const config::BaseRewardTemplate& rewardTemplate);
  config::BaseRewardTemplate* RewardTemplate() const { return StepTO->rewardTemplate.get(); }
};

// Time in which the player can play without limits. It has no screen of its own.
class UnlimitedPlayTransactionStep final
    : public AnnouncedTransactionStep<UnlimitedPlayTransactionStep, model::UnlimitedPlayTransactionStepTO> {
 public:
  UnlimitedPlayTransactionStep() = default;
  explicit UnlimitedPlayTransactionStep(const model::UnlimitedPlayRewardTO& reward);
  bool CanShowReward() const override { return false; }
};

}  // namespace lumaro::logic
