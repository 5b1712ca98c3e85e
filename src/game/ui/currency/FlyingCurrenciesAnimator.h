#pragma once
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/currency/FlyingCurrencyElement.h"
#include "game/ui/motion/chain/BaseChainStep.h"

namespace lumaro {

// A flock. Its coins leave one after another, to the left and to the right in turn; the later ones fly wider and
// longer.
class FlyingCurrenciesAnimator final : public UIElement {
 public:
  // false: nothing can fly
  [[nodiscard]] bool Setup(const FlyingCurrencies::FlyingCurrenciesSetup& wish, float speedMultiplier);
  Task<> PlayCoroutine();
  void Skip(BaseChainStep::OptionalSkip settings);  // it can only be hurried
  void Cleanup();
  int NumElements() const { return static_cast<int>(elements.size()); }

  // Somewhere around the value; what would leave the bounds comes back in.
  static float RandomiseValue(float value, float maxOffset, float minVal, float maxVal);

 private:
  struct Bird {
    Ref<FlyingCurrencyElement> element;
    FlyingCurrencyElement::Flight flight;
    bool started = false, landed = false;
  };
  FlyingCurrencyElement::Flight PlanFlight(int index, int count, float speed) const;
  Vec3 PlaceOf(const RectTransform& rect) const;
  void Move(Bird& bird, float time);
  void Report(float progress);
  void Post(noxaudio::AudioEvent* sound);

  Inject<EventBus> eventBus;
  Inject<VantorPooling> pool;
  int CurrencyCount = 10;
  float MinDuration = 0.75f, MaxDuration = 1;  // seconds: for no way at all, and for the screen's height
  float DurationDiffBetweenStartAndEnd = 0.3f, StartDelay = 0, EndDelay = 0.5f;  // of the first and the last coin

  FlyingCurrencies::FlyingCurrenciesSetup setup;
  std::vector<Bird> elements;
  Vec3 from, to;
  int started = 0, landed = 0;
  float skipMultiplier = 1;

 public:
  using Authored =
      Fields<Component, &FlyingCurrenciesAnimator::CurrencyCount, &FlyingCurrenciesAnimator::MinDuration,
             &FlyingCurrenciesAnimator::MaxDuration, &FlyingCurrenciesAnimator::DurationDiffBetweenStartAndEnd,
             &FlyingCurrenciesAnimator::StartDelay, &FlyingCurrenciesAnimator::EndDelay>;
};

}  // namespace lumaro
