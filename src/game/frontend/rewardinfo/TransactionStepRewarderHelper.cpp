#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"

#include "game/frontend/rewardinfo/GenericSingleTransactionStepRewarder.h"
#include "game/frontend/rewardinfo/screens/CampaignGachaBoxSlotRewardScreen.h"
#include "game/frontend/rewardinfo/screens/CurrencyRewardScreen.h"
#include "game/frontend/rewardinfo/screens/GenericRewardScreen.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/gates/PassSteps.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/game.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro {

using namespace logic;

static constexpr int kNoRewarder = 8300;

TransactionStepRewarderHelper::TransactionStepRewarderHelper() {
  AddRewardScreen<CurrencyRewardScreen, CurrencyTransactionStep>(*this);
  AddRewardScreen<CampaignGachaBoxSlotRewardScreen, CampaignGachaBoxSlotTransactionStep>(*this);
  AddRewardScreen<
      GenericRewardScreen, GradeAchievedTransactionStep, TotalMedalScoreMilestoneTransactionStep,
      SongAddedTransactionStep, GachaBoxTransactionStep, CardsClaimedTransactionStep, FeaturedSongTransactionStep,
      SongRemovedTransactionStep, SongsDisabledTransactionStep, SongsReenabledTransactionStep,
      CosmeticRemovedTransactionStep, BasicRewardTransactionStep, UnlimitedPlayTransactionStep>(*this);
}

void TransactionStepRewarderHelper::RegisterSingleRewarder(Type step, CreateRewarder create) {
  std::erase_if(singleRewardersForTransactionStep, [step](const auto& entry) { return entry.first == step; });
  singleRewardersForTransactionStep.emplace_back(step, create);
}

void TransactionStepRewarderHelper::SendTransactionStepsSeenAudit(const TransactionSteps& steps) {
  if (steps.empty()) return;
  auto audit = New<commands::MarkTransactionStepSeen_VexorAudit>(gameConfig->Root());
  for (const Ref<TransactionStep>& step : steps) {
    if (step->Uid() != 0) audit->uids.push_back(step->Uid());
    else
      Logger::WarnCh(
          "Transactions", "Trying to mark a step seen but the transaction hasn't had Complete() called on it yet.");
  }
  vexorClient->Execute(audit);
}

void TransactionStepRewarderHelper::SendTransactionStepSeenAudit(const TransactionStep* step) {
  if (!step) return;
  auto audit = New<commands::MarkTransactionStepSeen_VexorAudit>(gameConfig->Root());
  if (step->Uid() != 0) audit->uids.push_back(step->Uid());
  vexorClient->Execute(audit);
}

void TransactionStepRewarderHelper::SendAllTransactionStepsSeenAudit(const Transaction* transaction) {
  if (!transaction) return;
  auto audit = New<commands::MarkTransactionSeen_VexorAudit>(gameConfig->Root());
  audit->uid = transaction->TransactionTo->uid;
  vexorClient->Execute(audit);
}

void TransactionStepRewarderHelper::ShowUnseenRewardsForTransactionSteps(
    const Ref<TransactionStep>& step, Callback<> onComplete) {
  const bool idle = transactionsToShow.empty();
  if (onComplete) onCompleteActions.push_back(std::move(onComplete));
  if (step) AddTransactionToShow(step);
  if (idle) ShowNextTransaction();
}

void TransactionStepRewarderHelper::ShowUnseenRewardsForTransactionSteps(
    const TransactionSteps& steps, const std::vector<Type>& stepTypesToIgnore, Callback<> onComplete) {
  const bool idle = transactionsToShow.empty();
  if (onComplete) onCompleteActions.push_back(std::move(onComplete));
  for (const Ref<TransactionStep>& step : steps)
    if (step && step->Matches(YesNoAny::No, nullptr, &stepTypesToIgnore)) AddTransactionToShow(step);
  if (idle) ShowNextTransaction();
}

bool TransactionStepRewarderHelper::HasRewarder(const TransactionStep& step) const {
  return std::ranges::any_of(
      singleRewardersForTransactionStep, [&](const auto& entry) { return entry.first->Is(&step); });
}

Ref<ITransactionStepRewarder> TransactionStepRewarderHelper::CreateSingleTransactionStepRewarder(
    const TransactionStep& step) {
  for (const auto& [type, create] : singleRewardersForTransactionStep)
    if (type->Is(&step)) return create(*engineFactory);
  Logger::ErrorCh(
      "Rewarding", 0, "Can't create ITransactionStepRewarder for type", step.BaseStepTO()->Type().ShortName());
  return nullptr;
}

void TransactionStepRewarderHelper::AddTransactionToShow(const Ref<TransactionStep>& step) {
  const Ref<ITransactionStepRewarder> rewarder = CreateSingleTransactionStepRewarder(*step);
  if (!rewarder) {
    Logger::ErrorCh("Rewarding", kNoRewarder,
                    "No Transaction Step rewarder for step type:", step->BaseStepTO()->Type().ShortName());
    return SendTransactionStepSeenAudit(step.get());  // otherwise it would be tried again and again
  }
  rewarder->AddStep(step);
  transactionsToShow.push_back(rewarder);
}

void TransactionStepRewarderHelper::ShowNextTransaction() {
  if (transactionsToShow.empty()) return TriggerOnComplete();
  transactionsToShow.front()->ShowReward(
      {this, [this](ITransactionStepRewarder*) {
         transactionsToShow.pop_front();
         ShowNextTransaction();
       }});
}

void TransactionStepRewarderHelper::TriggerOnComplete() {
  for (const Callback<>& action : std::exchange(onCompleteActions, {})) action();
}

std::vector<config::CurrencyDefinition*> TransactionStepRewarderHelper::GetAllCurrenciesChanged(
    const Transaction& transaction) const {
  std::vector<config::CurrencyDefinition*> changed;
  for (const CurrencyTransactionStep* step : transaction.FindStepsForType<CurrencyTransactionStep>())
    if (step->Currency() && !std::ranges::count(changed, step->Currency())) changed.push_back(step->Currency());
  return changed;
}

CurrencySteps TransactionStepRewarderHelper::GetPositiveCurrencySteps() const {
  return UnseenBoughtCurrencySteps(/*gained=*/true);
}
CurrencySteps TransactionStepRewarderHelper::GetNegativeCurrencySteps() const {
  return UnseenBoughtCurrencySteps(/*gained=*/false);
}

CurrencySteps TransactionStepRewarderHelper::UnseenBoughtCurrencySteps(bool gained) const {
  CurrencySteps found;
  for (CurrencyTransactionStep* step : userTransactions->GetUnseenSteps<CurrencyTransactionStep>()) {
    const RewardSource source = step->ParentTransaction->Source();
    const bool bought = source == RewardSource::ShopItemList || source == RewardSource::VideoAdFreeGems;
    if (bought && (step->AmountGained() > 0) == gained) found.push_back(step);
  }
  return found;
}

}  // namespace lumaro
