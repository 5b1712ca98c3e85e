#pragma once
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/vantor.model/transactions.fwd.h"

namespace lumaro::logic {

// Steps that only inform the player. They have no data besides their record.
template <class TStepTO>
class NoticeTransactionStep final : public AnnouncedTransactionStep<NoticeTransactionStep<TStepTO>, TStepTO> {
 public:
  NoticeTransactionStep() = default;
  explicit NoticeTransactionStep(Ptr<TStepTO> record) { this->StepTO = std::move(record); }
};
using RewardGiftedTransactionStep = NoticeTransactionStep<model::RewardGiftedTransactionStepTO>;
using DeepLinkRewardCollectionTransactionStep = NoticeTransactionStep<model::DeepLinkRewardCollectionTransactionStepTO>;
using PlayerNameChangeTransactionStep = NoticeTransactionStep<model::PlayerNameChangeTransactionStepTO>;
// Only older versions created these two, but profiles may still contain them.
using TotalMedalScoreMilestoneTransactionStep = NoticeTransactionStep<model::TotalMedalScoreMilestoneTransactionStepTO>;
using SeasonLevelIncreaseTransactionStep = NoticeTransactionStep<model::SeasonLevelIncreaseTransactionStepTO>;

}  // namespace lumaro::logic
