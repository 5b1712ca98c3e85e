#include "game/frontend/events/totaliser/track/TotaliserEvent_CurrencyTotaliser.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardElement.h"
#include "game/frontend/events/totaliser/track/TotaliserRewardsListElement.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/Rooster.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/shop.h"

namespace lumaro {

using Counter = TotaliserEvent_CurrencyTotaliser;

void Counter::OnInjected() {
  CurrencyTotalizerElement::OnInjected();
  AutoSignalDetach::Add(
      *claimedListener, {this, [this](const logic::TotaliserEventRewardClaimedEvent&) { SetNewValue(Value()); }},
      *this);
}

void Counter::Setup(logic::LiveOpsTotaliserEvent& event, Callback<int> onClaim) {
  totaliserEvent = &event;
  const config::CurrencyDefinition* currency = event.Settings().pointsCurrency();
  const int points = currency ? userCurrencies->GetLastSeenValue(currency) : event.Progress().TotalPointsCollected();
  if (listElement) listElement->Setup(event, std::move(onClaim), points);
  Populate(currency, points);
}

void Counter::SetNewValue(int newValue, CurrencyTotaliserSource source) {
  CurrencyTotalizerElement::SetNewValue(newValue, source);
  if (!totaliserEvent) return;
  rewardElement->ShowNextAt(*totaliserEvent, newValue);
  if (listElement) listElement->UpdateState(newValue, source);
  const int pointsForAll = std::max(1, totaliserEvent->Progress().MaxCollectablePoints());
  if (wholeWay) wholeWay->SetValue(std::min(1.0f, static_cast<float>(newValue) / static_cast<float>(pointsForAll)));
  const int claimable = totaliserEvent->Progress().FindNumClaimableRewards(newValue);
  if (rooster) rooster->SetNewRooster(claimable > 0, claimable);
  if (!state) return;
  const bool isAtEnd = newValue >= totaliserEvent->Progress().MaxCollectablePoints();
  state->ShowOnly(claimable > 0 ? "hasRewards" : isAtEnd ? "reachedEnd" : "default");
}

void Counter::UpdateMilestoneIfRequired() {
  if (listElement) listElement->UpdateMilestoneIfRequired();
}

void Counter::RegisterCurrency() {
  UnregisterCurrency();
  if (CurrencyHUD* bar = screenManager->Container().GetScreen<CurrencyHUD>()) bar->RegisterTotalizer(this);
}

void Counter::UnregisterCurrency() {
  if (CurrencyHUD* bar = screenManager->Container().GetScreen<CurrencyHUD>()) bar->UnregisterTotalizer(this);
}

}  // namespace lumaro
