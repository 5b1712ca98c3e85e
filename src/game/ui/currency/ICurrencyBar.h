#pragma once
#include "core/tasks/Task.h"
#include "engine/EngineClasses.h"

namespace lumaro::logic {
class CurrencyTransactionStep;
}

namespace lumaro {

// The interface of the currency bar that chains use. The bar shows how much of each currency the player has.
class ICurrencyBar {
 public:
  virtual ~ICurrencyBar() = default;
  virtual Task<> EnsureLoaded() = 0;
  virtual bool IsVisible() const = 0;
  virtual void SetVisible(bool visible, bool instant) = 0;
  virtual void UpdateCurrency(const Ref<logic::CurrencyTransactionStep>& step, const Ref<RectTransform>& from,
                              Callback<> onComplete) = 0;
};

}  // namespace lumaro
