#pragma once
#include "engine/scene/RectTransform.h"
#include "game/frontend/rewards/TransactionSteps.h"

namespace lumaro {

class ScreenManager;

// Lets the bar of money follow steps: what was gained flies into it from a place on the screen, what was spent leaves
// it. Nothing is marked seen here. One for the session.
class CurrencyCollector final : public Object {
 public:
  // Ends when all is on its way. `onComplete` is called for each step that has arrived.
  Task<> CollectCurrencies(Ref<RectTransform> currencySourceTransform, CurrencySteps steps, Callback<> onComplete = {});
  Task<> SpendCurrencies(Ref<RectTransform> currencySourceTransform, CurrencySteps steps, bool waitUntilComplete);
  // until all has arrived; the player only watches
  Task<> ShowCurrencies(Ref<RectTransform> from, CurrencySteps steps);

  Func<RectTransform*> DefaultCollectPoint;  // where money starts that names no place; set by the shop

 private:
  Task<> Start(Ref<RectTransform> from, CurrencySteps steps, Callback<> onEach, bool lockInteractions);

  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
