#include "game/ui/currency/CurrencyHUD.h"

#include "engine/tween/Tweens.h"
#include "game/ui/ScreenManager.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/theme/Theme.h"
#include "logic/transactions/TransactionStep.h"

namespace lumaro {

void CurrencyHUD::OnInjected() {
  EdgeScreen::OnInjected();
  eventBus->AddListener<SetCurrencyHUDVisibility>({this, [this](SetCurrencyHUDVisibility wish) { SetVisible(wish.Visible, /*instant=*/false); }});
}

void CurrencyHUD::RegisterTotalizer(CurrencyTotalizerElement* counter) {
  if (std::ranges::count(counters, Ref<CurrencyTotalizerElement>(counter))) return;
  counters.push_back(counter);
  UpdateCurrencyToLastSeenValue(counter->Currency());
}

void CurrencyHUD::UnregisterTotalizer(CurrencyTotalizerElement* counter) { std::erase(counters, Ref<CurrencyTotalizerElement>(counter)); }

std::vector<Ref<CurrencyTotalizerElement>> CurrencyHUD::CountersOf(const config::CurrencyDefinition* currency) const {
  std::vector<Ref<CurrencyTotalizerElement>> found;
  std::ranges::copy_if(counters, std::back_inserter(found), [currency](const auto& counter) { return counter && counter->Currency() == currency; });
  return found;
}

void CurrencyHUD::UpdateCurrencyToLastSeenValue(const config::CurrencyDefinition* currency) {
  for (const auto& counter : CountersOf(currency)) counter->InitialiseCurrencyValue();
}

void CurrencyHUD::UpdateCurrency(const logic::CurrencyTransactionStep& step, Callback<> onComplete) {
  const auto moving = CountersOf(step.Currency());
  for (const auto& counter : moving) counter->CountBy(step.AmountGained());
  if (!onComplete) return;
  if (moving.empty()) onComplete();
  else CallLater(Motion::kNumbers.seconds, std::move(onComplete));
}

Task<> CurrencyHUD::TransitionIn() {
  for (const auto& counter : counters)
    if (counter) counter->InitialiseCurrencyValue();
  return EdgeScreen::TransitionIn();
}

Task<> CurrencyBar::EnsureLoaded() { hud = co_await screenManager->GetScreen<CurrencyHUD>(); }

void CurrencyBar::SetVisible(bool visible, bool instant) {
  if (hud) hud->SetVisible(visible, instant);
}

void CurrencyBar::UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, const Ref<RectTransform>&, Callback<> onComplete) {
  if (hud) hud->UpdateCurrency(*step, std::move(onComplete));
  else if (onComplete) onComplete();
}

}  // namespace lumaro
