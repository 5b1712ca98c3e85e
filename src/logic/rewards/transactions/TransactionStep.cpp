#include "logic/rewards/transactions/TransactionStep.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/rewards/transactions/GrantAnalytics.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/shop.h"

namespace lumaro::logic {

int TransactionStep::Uid() const { return BaseStepTO() ? BaseStepTO()->uid : 0; }
bool TransactionStep::Seen() const { return !BaseStepTO() || BaseStepTO()->seen; }

void TransactionStep::Cmd_SetSeen(IVexorEventDispatcher& events) {
  if (auto* stored = BaseStepTO()) stored->seen = true;
  OnHasBeenSeen(events);
}

static bool IsAnyOf(const TransactionStep& step, const std::vector<Type>& types) {
  return std::any_of(types.begin(), types.end(), [&](Type type) { return type->Is(&step); });
}

bool TransactionStep::Matches(YesNoAny isSeen, const std::vector<Type>* include,
                              const std::vector<Type>* ignore) const {
  if (isSeen != YesNoAny::Any && (isSeen == YesNoAny::Yes) != Seen()) return false;
  return (!include || IsAnyOf(*this, *include)) && (!ignore || !IsAnyOf(*this, *ignore));
}

static void AddUnlessEmpty(VexorAnalyticEvent& event, std::string_view name, const std::string& text) {
  if (!text.empty()) event.Add(name, text);
}

Ref<VexorAnalyticEvent> TransactionStep::CreateCollectAnalyticEvent(
    Transaction& parent, std::string_view customEventName) const {
  auto event =
      New<VexorAnalyticEvent>(std::string(customEventName.empty() ? AnalyticsNames::CollectEvent : customEventName));
  std::string label = parent.GetAnalyticsRewardSourceString(*this);
  event->Add(AnalyticsNames::RewardSource, label.empty() ? std::string(EnumName(parent.Source())) : label);
  AddUnlessEmpty(*event, AnalyticsNames::iap_game_product_id, parent.Analytics_IAP_ProductId);
  AddUnlessEmpty(*event, AnalyticsNames::iap_purchase_id, parent.Analytics_IAP_PurchaseId);
  if (parent.Analytics_Iap_Bundle_End_Time)
    event->Add(AnalyticsNames::iap_bundle_end_time, parent.Analytics_Iap_Bundle_End_Time->UnixMilliseconds());
  AddUnlessEmpty(*event, AnalyticsNames::promo_id, parent.Analytics_PromoId);
  if (const auto* season = parent.SeasonTrackingData(); season && season->activeSeason_id) {
    event->Add(AnalyticsNames::tour_season_id, season->activeSeason_id);
    event->Add(AnalyticsNames::tour_level, season->seasonLevelIndex + 1);
  }
  if (const auto* live = parent.LiveEventTrackingData()) {
    event->Add(AnalyticsNames::live_event_id, live->event_id);
    if (live->event_type == "Leaderboard") event->Add(AnalyticsNames::live_event_index, live->event_index);
    AddUnlessEmpty(*event, AnalyticsNames::live_event_room_id, live->event_room_id);
    AddUnlessEmpty(*event, AnalyticsNames::live_event_type, live->event_type);
  }
  parent.AddSharedAnalyticsDataTo(*event);
  rules->Resolve<GrantAnalytics>()->AddToGrant(*rules, parent, *event);
  return event;
}

CurrencyTransactionStep::CurrencyTransactionStep(
    config::CurrencyDefinition& currency, int amountGained, int amountBefore) {
  StepTO = New<model::CurrencyTransactionStepTO>(currency.Root());
  StepTO->currency_id = currency.id;
  StepTO->amountBefore = amountBefore;
  StepTO->amountGained = amountGained;
}

void CurrencyTransactionStep::SendAnalytic(Transaction& parent, IVexorAnalytics& analytics) {
  const config::CurrencyDefinition* currency = Currency();
  if (AmountGained() < 1 || !currency) return;
  Ref<VexorAnalyticEvent> event = CreateCollectAnalyticEvent(parent);
  event->Add(AnalyticsNames::Item, currency->idLabel);
  event->Add(AnalyticsNames::ItemQuantity, AmountGained());
  rules->Resolve<GrantAnalytics>()->AddToBalance(*rules, *this, *event);
  if (UseRewardSourceFromStep && Source != RewardSource::Unknown)
    event->Add(AnalyticsNames::RewardSource, std::string(EnumName(Source)));
  analytics.Track(event);
}

bool CurrencyTransactionStep::CanShowReward() const {
  return !ParentTransaction || ParentTransaction->Source() != RewardSource::ReactivationBundle;
}

}  // namespace lumaro::logic
