#include "game/ui/currency/CurrencyHUD.h"

#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/currency/CurrencyUpdater.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "model/config/game.h"

namespace lumaro {

void CurrencyHUD::OnInjected() {
  EdgeScreen::OnInjected();
  eventBus->AddListener<SetCurrencyHUDVisibility>(
      {this, [this](SetCurrencyHUDVisibility wish) { SetVisible(wish.Visible, /*instant=*/false); }});
}

void CurrencyHUD::RegisterTotalizer(CurrencyTotalizerElement* counter) {
  if (!counter || !counter->Currency()) return;
  std::erase_if(counters, [](const auto& each) { return !each; });
  if (!std::ranges::count(counters, Ref<CurrencyTotalizerElement>(counter))) counters.push_back(counter);
  UpdateCurrencyToLastSeenValue(counter->Currency());
}

void CurrencyHUD::UnregisterTotalizer(CurrencyTotalizerElement* counter) {
  std::erase(counters, Ref<CurrencyTotalizerElement>(counter));
}

std::vector<Ref<CurrencyTotalizerElement>> CurrencyHUD::CountersOf(const config::CurrencyDefinition* currency) const {
  std::vector<Ref<CurrencyTotalizerElement>> found;
  std::ranges::copy_if(counters, std::back_inserter(found), [currency](const auto& counter) {
    return counter && counter->Currency() == currency;
  });
  return found;
}

void CurrencyHUD::UpdateCurrencyToLastSeenValue(const config::CurrencyDefinition* currency) {
  for (const auto& counter : CountersOf(currency)) counter->InitialiseCurrencyValue();
}

void CurrencyHUD::UpdateCurrenciesToLastSeenValue(const std::vector<Ptr<config::CurrencyDefinition>>& currencies) {
  for (const Ptr<config::CurrencyDefinition>& currency : currencies) UpdateCurrencyToLastSeenValue(currency.get());
}

void CurrencyHUD::UpdateAllToLastSeenValue() {
  for (const auto& counter : counters)
    if (counter) counter->InitialiseCurrencyValue();
}

void CurrencyHUD::UpdateCurrencyToCurrent(const config::CurrencyDefinition* currency) {
  if (const Ref<CurrencyUpdater>* running = currencyUpdatersByCurrencyId.Find(currency->id))
    return (*running)->SetTotal(userCurrencies->GetActualValue(currency));
  for (const auto& counter : CountersOf(currency)) counter->UpdateToLatestValues();
}

CurrencyTotalizerElement* CurrencyHUD::GetFirstTotalizerElement(const config::CurrencyDefinition* currency) const {
  const auto all = CountersOf(currency);
  return all.empty() ? nullptr : all.front().get();
}

RectTransform* CurrencyHUD::GetTotalizerIconTransform(const config::CurrencyDefinition* currency) const {
  const auto all = CountersOf(currency);
  return all.empty() ? nullptr : all.back()->IconTransform();
}

bool CurrencyHUD::AnimatingCurrency() const { return !currencyUpdatersByCurrencyId.empty(); }

void CurrencyHUD::UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, Flight flight) {
  const bool hasCounter = step && GetFirstTotalizerElement(step->Currency());
  if (hasCounter && !flight.from && !fallbackCurrencyAnimateFromPoint) {
    Logger::Warn(
        "Currency hud tried to update currency but there was no 'from' position - maybe a missing UI element. Skipping to end.");
  } else if (hasCounter) {
    if (std::max(step->AmountGained(), flight.fixedAmount) > 0) return AnimateCurrency(*step, flight);
    if (const Ref<CurrencyUpdater>* running = currencyUpdatersByCurrencyId.Find(step->Currency()->id)) {
      (*running)->SetTotal(step->AmountAfter());
    } else {
      for (const auto& counter : CountersOf(step->Currency()))
        counter->SetNewValue(step->AmountAfter(), CurrencyTotaliserSource::FromAnimation);
    }
  }
  if (flight.onComplete) flight.onComplete();
}

void CurrencyHUD::AnimateCurrency(const logic::CurrencyTransactionStep& step, const Flight& flight) {
  const config::CurrencyDefinition* currency = step.Currency();
  if (!currencyUpdatersByCurrencyId.Find(currency->id))
    currencyUpdatersByCurrencyId.TryAdd(currency->id, New<CurrencyUpdater>(CountersOf(currency)));
  const Ref<CurrencyUpdater> updater = currencyUpdatersByCurrencyId.at(currency->id);
  const int gain = updater->AddGain(step.AmountGained());
  // The flying coins belong to the session. So onComplete is called even if the bar was destroyed meanwhile.
  auto onLanded = [updater, gain, tell = flight.onSingleElementComplete](int count, float fraction) {
    updater->UpdateGain(gain, fraction);
    if (tell) tell(count, fraction);
  };
  auto onComplete = [bar = Ref<CurrencyHUD>(this), updater, gain, id = currency->id, tell = flight.onComplete] {
    updater->CompleteGain(gain);
    if (bar && !updater->IsCounting()) bar->currencyUpdatersByCurrencyId.erase(id);
    if (tell) tell();
  };
  constexpr int kMostStars = 50;  // the player could not tell more of them apart
  const bool oneForEach = currency == gameConfig->CommonCurrencies->StarsCurrency();
  flyingCurrencies->AnimateCurrency(
      {.FlyingCurrencyDefinition = FlyingCurrencies::FlockFor(*currency, step.AmountGained()),
       .Source = flight.from ? flight.from : fallbackCurrencyAnimateFromPoint,
       .Destination = flight.to ? flight.to.get() : GetTotalizerIconTransform(currency),
       .OnElementFlightEnded = {updater, onLanded},
       .OnComplete = {updater, onComplete},
       .LockInteractions = flight.lockInteractions,
       .TakesTurns = true,
       .ElementCountOverride = oneForEach ? std::min(step.AmountGained(), kMostStars) : 0});
}

Task<> CurrencyHUD::TransitionIn() {
  UpdateAllToLastSeenValue();
  return EdgeScreen::TransitionIn();
}

Task<> CurrencyBar::EnsureLoaded() { hud = co_await screenManager->GetScreen<CurrencyHUD>(); }

void CurrencyBar::SetVisible(bool visible, bool instant) {
  if (hud) hud->SetVisible(visible, instant);
}

void CurrencyBar::UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, const Ref<RectTransform>& from,
                                 Callback<> onComplete) {
  if (hud) hud->UpdateCurrency(step, {.from = from, .onComplete = std::move(onComplete), .lockInteractions = true});
  else if (onComplete) onComplete();
}

}  // namespace lumaro
