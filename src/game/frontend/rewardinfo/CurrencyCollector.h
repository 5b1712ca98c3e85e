#pragma once
#include "engine/scene/RectTransform.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"

namespace lumaro {

class ScreenManager;

// Animates the currency bar for transaction steps: gained currency flies into the bar, and spent currency leaves it. It
// does not mark steps as seen.
class CurrencyCollector final : public Object {
 public:
  // Ends when all currencies have started to fly. `onComplete` is called for each step when its currency has arrived.
  Task<> CollectCurrencies(Ref<RectTransform> currencySourceTransform, CurrencySteps steps, Callback<> onComplete = {});
  Task<> SpendCurrencies(Ref<RectTransform> currencySourceTransform, CurrencySteps steps, bool waitUntilComplete);
  // Ends when everything has arrived. Input is locked until then.
  Task<> ShowCurrencies(Ref<RectTransform> from, CurrencySteps steps);
  // Call this before a page opens that hides the currency bar. Ends when everything has arrived. Input is locked until
  // then.
  Task<> WaitForArrival();

  Func<RectTransform*> DefaultCollectPoint;  // the start position if none is given; the shop sets it

 private:
  Task<> Start(Ref<RectTransform> from, CurrencySteps steps, Callback<> onEach, bool lockInteractions);

  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
