#pragma once
#include "engine/render/Camera.h"
#include "game/ui/currency/FlyingCurrenciesAnimator.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

// Shows one animation of flying coins, without any other screen.
class FlyingCurrenciesTestScreen final : public UIScreen {
 public:
  bool Animating() const { return bool(ActiveCurrencyAnimator); }
  void Reset() {
    if (const Ref<FlyingCurrenciesAnimator> animator = std::exchange(ActiveCurrencyAnimator, nullptr))
      Destroy(animator->Owner());
  }

  std::uint32_t currency = 0;
  Ref<RectTransform> start, end;
  Ref<Camera> cam;
  Ref<FlyingCurrenciesAnimator> ActiveCurrencyAnimator;

  using Self = FlyingCurrenciesTestScreen;
  using Authored = Fields<UIScreen, &Self::currency, &Self::start, &Self::end, &Self::cam>;
};

}  // namespace lumaro
