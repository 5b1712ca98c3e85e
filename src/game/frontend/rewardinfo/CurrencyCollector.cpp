#include "game/frontend/rewardinfo/CurrencyCollector.h"

#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/rewards/transactions/TransactionStep.h"

namespace lumaro {

Task<> CurrencyCollector::CollectCurrencies(
    Ref<RectTransform> currencySourceTransform, CurrencySteps steps, Callback<> onComplete) {
  return Start(currencySourceTransform, std::move(steps), std::move(onComplete), /*lockInteractions=*/false);
}

Task<> CurrencyCollector::SpendCurrencies(
    Ref<RectTransform> currencySourceTransform, CurrencySteps steps, bool waitUntilComplete) {
  if (waitUntilComplete) return ShowCurrencies(currencySourceTransform, std::move(steps));
  return Start(currencySourceTransform, std::move(steps), {}, /*lockInteractions=*/true);
}

Task<> CurrencyCollector::ShowCurrencies(Ref<RectTransform> from, CurrencySteps steps) {
  const auto underWay = std::make_shared<std::size_t>(steps.size());
  co_await Start(from, std::move(steps), {this, [underWay] { --*underWay; }}, /*lockInteractions=*/true);
  while (*underWay > 0) co_await NextFrame();
}

Task<> CurrencyCollector::WaitForArrival() {
  const InteractionLock lock(*eventBus, "CurrencyCollector");
  const Ref<CurrencyHUD> bar = co_await screenManager->GetScreen<CurrencyHUD>();
  while (bar && bar->AnimatingCurrency()) co_await NextFrame();
}

Task<> CurrencyCollector::Start(Ref<RectTransform> from, CurrencySteps steps, Callback<> onEach,
                                bool lockInteractions) {
  if (steps.empty()) co_return;
  if (!from && DefaultCollectPoint) from = DefaultCollectPoint();
  const Ref<CurrencyHUD> bar = co_await screenManager->GetScreen<CurrencyHUD>();
  for (const Ref<logic::CurrencyTransactionStep>& step : steps) {
    if (bar) bar->UpdateCurrency(step, {.from = from, .onComplete = onEach, .lockInteractions = lockInteractions});
    else if (onEach) onEach();
  }
}

}  // namespace lumaro
