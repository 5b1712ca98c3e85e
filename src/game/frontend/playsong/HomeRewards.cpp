#include "game/frontend/playsong/HomeRewards.h"

#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/TransactionStepRewarderHelper.h"
#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/milestones/VenueUnlockedTransactionStep.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/transactions/UserTransactions.h"

namespace lumaro {

using logic::Transaction;

static std::vector<Type> TransactionStepTypesHandledInCustomCode() {
  return {TypeOf<logic::VenueUnlockedTransactionStep>(), TypeOf<logic::SeasonPremiumPassUnlockTransactionStep>()};
}

static TransactionSteps UnseenGenericSteps(const Transaction& transaction) {
  const std::vector<Type> others = TransactionStepTypesHandledInCustomCode();
  return Held(transaction.FindSteps(logic::YesNoAny::No, /*include=*/nullptr, /*ignore=*/&others));
}

void HomeRewards::OnInjected() {
  popups->Add(HomePopup::SongEndCleanUp, {this, [this](Callback<>) {
                                            CleanUpSongEnds();
                                            return false;
                                          }});
  popups->Add(HomePopup::Rewards, {this, [this](Callback<> next) { return ShowRewards(std::move(next)); }});
}

void HomeRewards::CleanUpSongEnds() {
  for (const Ref<Transaction>& transaction : std::vector(transactions->UnSeenTransactions()))
    if (transaction->Source() == logic::RewardSource::SongEnd)
      rewarder->SendTransactionStepsSeenAudit(UnseenGenericSteps(*transaction));
}

// The slots show these coins themselves.
void HomeRewards::MarkExternalCurrencyStepsSeen() {
  CurrencySteps steps = Held(transactions->GetUnseenSteps<logic::CurrencyTransactionStep>());
  std::erase_if(steps, [this](const auto& step) { return !boxes->IsCurrencyForCampaignGachaBoxes(step->Currency()); });
  rewarder->SendTransactionStepsSeenAudit(steps);
}

bool HomeRewards::ShowRewards(Callback<> next) {
  MarkExternalCurrencyStepsSeen();
  return std::ranges::any_of(std::vector(transactions->UnSeenTransactions()), [&](const auto& transaction) {
    return ShowRewards(transaction, next);
  });
}

bool HomeRewards::ShowRewards(const Ref<Transaction>& transaction, const Callback<>& next) {
  if (transaction->HaveAllStepsBeenSeen()) rewarder->SendAllTransactionStepsSeenAudit(transaction.get());
  const TransactionSteps steps = UnseenGenericSteps(*transaction);
  if (steps.empty()) return false;
  auto onComplete = [this, steps, next] {
    TransactionSteps left = steps;  // whatever became of them, they must not come again
    std::erase_if(left, [](const auto& step) { return step->Seen(); });
    rewarder->SendTransactionStepsSeenAudit(left);
    next();
  };
  coroutineRunner->StartCoroutine(rewardProcess->ShowRewardsProcess(
      {.Transaction = transaction,
       .OnComplete = {this, onComplete},
       .HandleCurrencyRewardAsPopup = true,
       .TransactionStepTypesToIgnore = TransactionStepTypesHandledInCustomCode()}));
  return true;
}

}  // namespace lumaro
