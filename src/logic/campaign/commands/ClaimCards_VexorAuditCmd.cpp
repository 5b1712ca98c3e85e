/*
 * Hands out the card that the player picked from a box, or cards for the case picked with a wild
 * card. The checks go from the step to its box, to the option and to the case, and each one
 * returns a failure before any state has changed. The claim then gets a new transaction, which
 * takes its source and tracking data from the transaction that the box came from.
 */
#include "logic/campaign/commands/ClaimCards_VexorAuditCmd.h"

#include "logic/analytics/AnalyticsUtils.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"

namespace lumaro::logic {

VexorResult ClaimCards_VexorAuditCmd::Execute(const commands::ClaimCards_VexorAudit& audit) {
  const auto fail = [&](int code, const char* why) {
    return VexorResult::CreateFail(code, Concat("GachaBoxTransactionStep id ", audit.transactionId, why));
  };
  // A uid that is unknown and a step of another kind both give null here, so they share one error
  // code.
  Ref<GachaBoxTransactionStep> step =
      dynamic_cast<GachaBoxTransactionStep*>(transactions->FindStepByUid(audit.transactionId));
  if (!step) return fail(ErrorCodes::NullObject, " not found");
  if (step->Seen()) return fail(ErrorCodes::Cards_AlreadyClaimed, " is already marked as seen. can not claim cards.");
  Ptr<model::GachaBoxTO> box = step->GachaBox();
  if (!BoxTests::PopulatedRewardHasUserInteraction(box.get()))
    return fail(ErrorCodes::Cards_NothingToChoose, " does not have any user choices to be made");
  if (!BoxTests::GetCardAndCountAtIndex(box.get(), audit.claimOption))
    return fail(ErrorCodes::Cards_InvalidOption, " does not have this option");
  bool isWildCard = BoxTests::PopulatedRewardChoiceIsWildCard(box.get(), audit.claimOption);
  config::CaseTemplate* which = audit.caseOption();
  // A plain card ignores the case in the command. A wild card needs one from its own list of
  // choices, and this check also guarantees that the pointer is not null when it is dereferenced
  // below.
  if (isWildCard && (!which || !Contains(BoxTests::GetWildCardChoicesForOption(box.get(), audit.claimOption), which)))
    return fail(ErrorCodes::Cards_InvalidOption, " does not have a wild card for this case");

  Ref<Transaction> parent = step->ParentTransaction.get();
  // A step without a parent transaction counts as coming from a gold disc box.
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(parent ? parent->Source() : RewardSource::GoldDiscBox);
  transaction->Analytics_RewardSourceString = step->GetAnalyticsItemId();
  // For a parent with season data, the prefixed analytics string replaces the plain one set above.
  if (parent && parent->SeasonTrackingData()) {
    transaction->AddSeasonData(*parent);
    transaction->AddLiveOpsLeaderboardData(*parent);
    transaction->Analytics_RewardSourceString =
        AnalyticsUtils::AddSeasonAnalyticsPrefix(parent->Source(), step->GetAnalyticsItemId());
  }
  if (parent) transaction->Analytics_PromoId = parent->Analytics_PromoId;
  step->Cmd_SetSeen(*events);  // first, because boxes that still wait for a choice can be replaced
  if (isWildCard) cardBoxes->Cmd_ClaimCardsWithWildCard(*box, audit.claimOption, *which, *transaction);
  else cardBoxes->Cmd_ClaimCardsWithChoice(*box, audit.claimOption, *transaction);
  transaction->Complete();
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
