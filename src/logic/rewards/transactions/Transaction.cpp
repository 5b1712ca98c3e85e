#include "logic/rewards/transactions/Transaction.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/game.h"

namespace lumaro::logic {

void Transaction::OnInjected() { TransactionTo = New<model::TransactionTO>(gameConfig->Root()); }

void Transaction::PopulateFromTransactionTO(Ptr<model::TransactionTO> stored) {
  if (!TransactionTo->steps.empty())
    throw InvalidOperationError("Transaction already have steps, why are we setting the TO on top?");
  TransactionTo = std::move(stored);
}

void Transaction::AddStep(Ref<TransactionStep> step, TransactionStep* parentStep,
                          std::optional<RewardSource> overwriteSource) {
  if (finalized) throw InvalidOperationError("Rewarding group already finalized, can not add new steps");
  step->ParentTransaction = this;
  step->ParentStep = parentStep;
  step->Source = overwriteSource ? *overwriteSource : parentStep ? parentStep->Source : Source();
  injector->Inject(*step);
  steps.push_back(step);
  if (auto* record = step->BaseStepTO()) TransactionTo->steps.Add(record);
}

void Transaction::Complete() {
  Finish();
  events->Dispatch(*this);
  unseenTransactions->AddUnseenTransactions(this);
}

void Transaction::CompleteForHome() {
  Finish();
  unseenTransactions->AddUnseenTransactions(this);
}

void Transaction::Finish() {
  if (finalized) throw InvalidOperationError("Rewarding group already finalized, you shouldn't finalize again");
  finalized = true;
  for (auto& step : steps) step->Complete(*events);
  if (analytics->Enabled)
    for (auto& step : steps) step->SendAnalytic(*this, *analytics);
}

std::vector<TransactionStep*> Transaction::FindSteps(
    YesNoAny isSeen, const std::vector<Type>* include, const std::vector<Type>* ignore) const {
  std::vector<TransactionStep*> found;
  for (auto& step : steps)
    if (step->Matches(isSeen, include, ignore)) found.push_back(step.get());
  return found;
}

std::vector<TransactionStep*> Transaction::GetChildTransactionSteps(
    const TransactionStep& parentStep, YesNoAny isSeen) const {
  std::vector<TransactionStep*> children = FindSteps(isSeen);
  std::erase_if(children, [&](TransactionStep* step) { return step->ParentStep.get() != &parentStep; });
  return children;
}

void Transaction::AddSeasonData(const Transaction& sourceTransaction) {
  const auto* season = sourceTransaction.SeasonTrackingData();
  if (!season) return;
  auto& mine = GetOrCreateSeasonTrackingData();
  mine.activeSeason_id = season->activeSeason_id;
  mine.seasonLevelIndex = season->seasonLevelIndex;
}

void Transaction::AddLiveOpsLeaderboardData(const Transaction& sourceTransaction) {
  const auto* event = sourceTransaction.LiveEventTrackingData();
  if (!event) return;
  auto& mine = GetOrCreateLiveEventTrackingData();
  mine.event_id = event->event_id;
  mine.event_index = event->event_index;
  mine.event_room_id = event->event_room_id;
  mine.event_type = event->event_type;
}

void Transaction::SetAnalyticsOptionsForType(Type type, AnalyticsOptions options) {
  std::erase_if(stepOptions, [&](const auto& option) { return option.first == type; });
  stepOptions.push_back({type, std::move(options)});
}

std::string Transaction::GetAnalyticsRewardSourceString(const TransactionStep& step) const {
  const auto& ignored = Analytics_RewardSourcesToIgnore;
  if (std::find(ignored.begin(), ignored.end(), step.Source) != ignored.end()) return Analytics_RewardSourceString;
  for (auto& [type, options] : stepOptions) {
    if (type != step.GetLife().Type()) continue;
    bool fromParent = options.RewardSourceUseParentStepIdentifier && step.ParentStep;
    std::string source = fromParent ? step.ParentStep->GetAnalyticsItemId() : options.RewardSourceExplicit;
    if (!source.empty()) return source;
  }
  return Analytics_RewardSourceString;
}

void Transaction::AddSharedAnalyticsDataTo(VexorAnalyticEvent& event) const {
  if (!Analytics_PlayId.empty()) event.Add(AnalyticsNames::PlayId, Analytics_PlayId);
  if (!Analytics_BattleId.empty()) event.Add(AnalyticsNames::ShowdownBattle_ID, Analytics_BattleId);
}

}  // namespace lumaro::logic
