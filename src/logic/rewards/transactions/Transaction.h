#pragma once
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/vantor.model/transactions.h"

namespace lumaro::logic {

class UserTransactions;

// Everything that one command gives or takes, in steps. The game shows the steps to the player, now or in a later
// session. The rules' container creates a transaction, the command adds steps, and completes it once.
class Transaction final : public Object {
 public:
  void OnInjected() override;
  // Loads a transaction that the player has not seen in an earlier session.
  void PopulateFromTransactionTO(Ptr<model::TransactionTO> stored);

  void Setup(RewardSource source) { TransactionTo->source = source; }
  RewardSource Source() const { return TransactionTo->source; }
  // A step without a source uses its parent's, or else the transaction's.
  void AddStep(Ref<TransactionStep> step, TransactionStep* parentStep = nullptr,
               std::optional<RewardSource> overwriteSource = {});
  bool HasTransactionSteps() const { return !steps.empty(); }
  void Complete();
  // For what a command gives besides its own transaction. The command's caller does not receive it. The home screen
  // presents it.
  void CompleteForHome();

  const std::vector<Ref<TransactionStep>>& RawSteps() const { return steps; }
  int UnseenStepCount() const { return int(FindSteps(YesNoAny::No).size()); }
  bool HaveAllStepsBeenSeen() const { return UnseenStepCount() == 0; }
  std::vector<TransactionStep*> FindSteps(
      YesNoAny isSeen, const std::vector<Type>* include = nullptr, const std::vector<Type>* ignore = nullptr) const;
  template <class T> std::vector<T*> FindStepsForType(
      YesNoAny isSeen = YesNoAny::Any, const std::vector<Type>* ignore = nullptr) const;
  template <class T, class TParent> std::vector<T*> FindStepsForTypeWithDirectParentOfType(
      YesNoAny isSeen = YesNoAny::Any) const;
  std::vector<TransactionStep*> GetChildTransactionSteps(
      const TransactionStep& parentStep, YesNoAny isSeen = YesNoAny::Any) const;

  void AddSeasonData(const Transaction& sourceTransaction);  // uses the same season as another transaction
  void AddLiveOpsLeaderboardData(const Transaction& sourceTransaction);
  // The source of a grant, for analytics. Each part is created when it is first requested.
  model::SeasonTransactionTrackingTO& GetOrCreateSeasonTrackingData() {
    return GetOrCreate(&model::TransactionTrackingTO::seasonTracking);
  }
  model::ShopTransactionTrackingTO& GetOrCreateShopItemTrackingData() {
    return GetOrCreate(&model::TransactionTrackingTO::shopItemTracking);
  }
  model::LiveEventTransactionTrackingTO& GetOrCreateLiveEventTrackingData() {
    return GetOrCreate(&model::TransactionTrackingTO::liveEventTracking);
  }
  const model::SeasonTransactionTrackingTO* SeasonTrackingData() const {
    return Tracking(&model::TransactionTrackingTO::seasonTracking);
  }
  const model::ShopTransactionTrackingTO* ShopItemTrackingData() const {
    return Tracking(&model::TransactionTrackingTO::shopItemTracking);
  }
  const model::LiveEventTransactionTrackingTO* LiveEventTrackingData() const {
    return Tracking(&model::TransactionTrackingTO::liveEventTracking);
  }

  struct AnalyticsOptions {
    bool RewardSourceUseParentStepIdentifier = false;
    std::string RewardSourceExplicit = {};
  };
  void SetAnalyticsOptionsForType(Type type, AnalyticsOptions options);
  void SetCustomAnalyticSourceForType(Type type, std::string source) {
    SetAnalyticsOptionsForType(type, {.RewardSourceExplicit = std::move(source)});
  }
  // If empty, the source's own name is used.
  std::string GetAnalyticsRewardSourceString(const TransactionStep& step) const;
  void AddSharedAnalyticsDataTo(VexorAnalyticEvent& event) const;

  std::string Analytics_RewardSourceString;
  std::vector<RewardSource> Analytics_RewardSourcesToIgnore;
  std::string Analytics_PlayId, Analytics_BattleId;
  std::string Analytics_IAP_ProductId, Analytics_IAP_PurchaseId, Analytics_PromoId;
  std::optional<DateTime> Analytics_Iap_Bundle_End_Time;
  bool Analytics_AddBalances = false;

  Ptr<model::TransactionTO> TransactionTo;  // the record in the profile

 private:
  template <class T> T& GetOrCreate(Ptr<T> model::TransactionTrackingTO::* part) {
    Ptr<model::TransactionTrackingTO>& data = TransactionTo->trackingData;
    if (!data) data = New<model::TransactionTrackingTO>(TransactionTo->Root());
    Ptr<T>& found = (*data).*part;
    if (!found) found = New<T>(TransactionTo->Root());
    return *found;
  }
  template <class T> const T* Tracking(Ptr<T> model::TransactionTrackingTO::* part) const {
    return TransactionTo->trackingData ? ((*TransactionTo->trackingData).*part).get() : nullptr;
  }

  void Finish();

  Inject<DiContainer> injector;
  Inject<config::GameConfig> gameConfig;
  Inject<UserTransactions> unseenTransactions;
  Inject<IVexorEventDispatcher> events;
  Inject<IVexorAnalytics> analytics;

  std::vector<Ref<TransactionStep>> steps;
  std::vector<std::pair<Type, AnalyticsOptions>> stepOptions;
  bool finalized = false;
};

template <class T>
std::vector<T*> Transaction::FindStepsForType(YesNoAny isSeen, const std::vector<Type>* ignore) const {
  std::vector<T*> found;
  for (auto& step : steps)
    if (T* match = dynamic_cast<T*>(step.get()); match && match->Matches(isSeen, nullptr, ignore))
      found.push_back(match);
  return found;
}

template <class T, class TParent>
std::vector<T*> Transaction::FindStepsForTypeWithDirectParentOfType(YesNoAny isSeen) const {
  std::vector<T*> found = FindStepsForType<T>(isSeen);
  std::erase_if(found, [](T* step) { return !dynamic_cast<TParent*>(step->ParentStep.get()); });
  return found;
}

}  // namespace lumaro::logic
