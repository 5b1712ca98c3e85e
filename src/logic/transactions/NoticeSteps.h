#pragma once
#include "logic/transactions/TransactionStep.h"

namespace lumaro::logic {

// Steps that only tell of something: their record says it all.
template <class TStepTO>
class NoticeTransactionStep final : public AnnouncedTransactionStep<NoticeTransactionStep<TStepTO>, TStepTO> {
 public:
  NoticeTransactionStep() = default;
  explicit NoticeTransactionStep(Ptr<TStepTO> record) { this->StepTO = std::move(record); }
};
using RewardGiftedTransactionStep = NoticeTransactionStep<model::RewardGiftedTransactionStepTO>;
using DeepLinkRewardCollectionTransactionStep = NoticeTransactionStep<model::DeepLinkRewardCollectionTransactionStepTO>;
using PlayerNameChangeTransactionStep = NoticeTransactionStep<model::PlayerNameChangeTransactionStepTO>;
// Older versions made these two. Profiles may still hold them.
using TotalMedalScoreMilestoneTransactionStep = NoticeTransactionStep<model::TotalMedalScoreMilestoneTransactionStepTO>;
using SeasonLevelIncreaseTransactionStep = NoticeTransactionStep<model::SeasonLevelIncreaseTransactionStepTO>;

}  // namespace lumaro::logic
