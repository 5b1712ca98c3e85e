#include "game/frontend/rewards/HomeRewards.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/boxes/CampaignGachaBoxOpener.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/seasons/SeasonCmds.h"
#include "model/config/game.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro {

using logic::Transaction;

static std::vector<Type> TransactionStepTypesHandledInCustomCode() {
  return {TypeOf<logic::VenueUnlockedTransactionStep>(), TypeOf<logic::SeasonPremiumPassUnlockTransactionStep>()};
}

static TransactionSteps UnseenGenericSteps(const Transaction& transaction) {
  const std::vector<Type> others = TransactionStepTypesHandledInCustomCode();
  return Held(transaction.FindSteps(logic::YesNoAny::No, /*include=*/nullptr, /*ignore=*/&others));
}

static bool IsShowableBox(const logic::GachaBoxTransactionStep& step) {
  using enum logic::RewardSource;
  constexpr logic::RewardSource validShowableBoxSources[] = {
      CardOption,
      CaseCards,
      CampaignGachaBox,
      GoldDiscBox,
      ProfileStart,
      StarMilestone,
      VideoAdBonusCardsReward,
      SeasonLevelPremiumReward,
      SeasonLevelFreeReward,
      SeasonChangeReward};
  return std::ranges::count(validShowableBoxSources, step.Source) > 0 &&
         step.ParentTransaction->Source() != ClaimableReward;
}

void HomeRewards::OnInjected() {
  popups->Add(HomePopup::UnclaimedBoxes, {this, &HomeRewards::ShowUnclaimedGachaBoxes});
  popups->Add(HomePopup::Notices, {this, [this](Callback<>) {
                                     UpdateEventTotaliserVideoAds();
                                     return false;
                                   }});
  popups->Add(HomePopup::SongEndCleanUp, {this, [this](Callback<>) {
                                            CleanUpSongEnds();
                                            return false;
                                          }});
  popups->Add(HomePopup::Rewards, {this, [this](Callback<> next) { return ShowRewards(std::move(next)); }});
}

// Shows boxes whose opening was interrupted by the end of the game.
bool HomeRewards::ShowUnclaimedGachaBoxes(Callback<> next) {
  for (const auto* step : transactions->GetUnseenSteps<logic::GachaBoxTransactionStep>()) {
    const Ref<Transaction> transaction = step->ParentTransaction;
    if (!IsShowableBox(*step) || std::ranges::count(transactionsShownAgain, transaction) > 0) continue;
    transactionsShownAgain.push_back(transaction);
    campaignGachaBoxOpener->ShowAgain(transaction.get(), std::move(next));
    return true;
  }
  return false;
}

void HomeRewards::UpdateEventTotaliserVideoAds() {
  if (videoAds->Data().TotaliserEventBoosterVideoAdOffered)
    vexorClient->Execute(New<vantor::commands::UpdateEventTotaliserVideoAds_VexorAudit>(gameConfig->Root()));
}

void HomeRewards::CleanUpSongEnds() {
  for (const Ref<Transaction>& transaction : std::vector(transactions->UnSeenTransactions())) {
    if (transaction->Source() != logic::RewardSource::SongEnd) continue;
    const TransactionSteps steps = UnseenGenericSteps(*transaction);
    if (steps.empty()) continue;
    Logger::InfoCh("Transactions", "HandleNextTransitionEndPopup removing songEndTransaction that has steps in");
    rewarder->SendTransactionStepsSeenAudit(steps);
  }
}

// The box slots present these coins themselves.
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
    TransactionSteps left = steps;  // marks them as seen in any case, so that they are not shown again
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
