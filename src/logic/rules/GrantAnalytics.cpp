#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/rules/RuleLists.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro::logic {

static void AddToGrant(DiContainer& rules, Transaction& parent, VexorAnalyticEvent& event) {
  if (parent.Analytics_AddBalances) rules.Resolve<UserCurrencies>()->AddCommonCurrenciesToAnalyticEvent(event);
  if (parent.Source() == RewardSource::AdTotaliserReward)
    rules.Resolve<AdTotaliserSystem>()->AddAdTotaliserAnalytics(event);
  if (event.EventType == AnalyticsNames::CollectEvent) rules.Resolve<DeluxeBeatmaps>()->PopulateCollectAnalytics(event);
}

static void AddToBalance(DiContainer& rules, const CurrencyTransactionStep& step, VexorAnalyticEvent& event) {
  event.Add(UserCurrencies::BalanceKey(*step.Currency()), step.AmountAfter());
  UserSeasons& seasons = *rules.Resolve<UserSeasons>();
  if (step.Currency() == seasons.SeasonPointsCurrency()) seasons.PopulateBasicSeasonAnalytics(event);
}

Ref<GrantAnalytics> ListGrantAnalytics() {
  auto analytics = New<GrantAnalytics>();
  analytics->AddToGrant = AddToGrant;
  analytics->AddToBalance = AddToBalance;
  return analytics;
}

}  // namespace lumaro::logic
