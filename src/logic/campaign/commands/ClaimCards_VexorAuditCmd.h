#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands/boxes.h"

namespace lumaro::logic {

class CardGachaBoxSystem;
class IRewardSystem;
class IVexorEventDispatcher;
class UserTransactions;

// The player chooses one of the cards in a box, or the case for a wild card.
class ClaimCards_VexorAuditCmd final : public AuditCommand<commands::ClaimCards_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimCards_VexorAudit& audit) override;

 private:
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
