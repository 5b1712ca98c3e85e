/*
 * Fills the stored records of the two steps that HardGates adds to a transaction when it grants
 * pass time.
 */
#include "logic/campaign/gates/PassSteps.h"

#include "data/ProtoInput.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

BasicRewardTransactionStep::BasicRewardTransactionStep(const config::BaseRewardTemplate& rewardTemplate) {
  StepTO = New<model::BasicRewardTransactionStepTO>(rewardTemplate.Root());
  // The step gets its own copy of the reward, apart from the config object.
  StepTO->rewardTemplate = DeepCopy(rewardTemplate);
}

UnlimitedPlayTransactionStep::UnlimitedPlayTransactionStep(const model::UnlimitedPlayRewardTO& reward) {
  StepTO = New<model::UnlimitedPlayTransactionStepTO>(reward.Root());
  StepTO->set_unlimitedPlayTime(reward.unlimitedPlayTime());
}

}  // namespace lumaro::logic
