#pragma once
#include "logic/platform/Commands.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

// Called when the player was shown a whole transaction or some steps. Steps that no longer exist were shown before.

class MarkTransactionSeen_VexorAuditCmd final : public AuditCommand<commands::MarkTransactionSeen_VexorAudit> {
 public:
  VexorResult Execute(const commands::MarkTransactionSeen_VexorAudit& audit) override {
    if (Transaction* transaction = transactions->FindTransactionByUid(audit.uid))
      transactions->MarkAllTransactionStepsSeen(*transaction);
    return VexorResult::CreateSuccess();
  }

 private:
  Inject<UserTransactions> transactions;
};

class MarkTransactionStepSeen_VexorAuditCmd final : public AuditCommand<commands::MarkTransactionStepSeen_VexorAudit> {
 public:
  VexorResult Execute(const commands::MarkTransactionStepSeen_VexorAudit& audit) override {
    for (int uid : audit.uids)
      if (TransactionStep* step = transactions->FindStepByUid(uid)) transactions->MarkTransactionStepSeen(*step);
    return VexorResult::CreateSuccess();
  }

 private:
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
