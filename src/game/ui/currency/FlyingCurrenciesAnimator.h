#pragma once
#include "game/ui/currency/FlyingCurrencies.h"
#include "game/ui/currency/FlyingCurrencyElement.h"
#include "game/ui/motion/chain/FlowChain.h"

namespace lumaro {

// A group of flying coins. They start one after another, alternately to the left and to the right. Later coins take a
// wider and slower way.
class FlyingCurrenciesAnimator final : public UIElement {
 public:
  // Returns false when nothing can fly.
  [[nodiscard]] bool Setup(const FlyingCurrencies::FlyingCurrenciesSetup& wish, float speedMultiplier);
  Task<> PlayCoroutine();
  void Skip(BaseChainStep::OptionalSkip settings);  // only speeds the animation up
  void Cleanup();
  int NumElements() const { return static_cast<int>(elements.size()); }
  bool HasLeft() const { return started == NumElements(); }  // all coins are on their way, or have landed

  // Returns a random value near `value`, between the limits.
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
  Ref<FlowChain> chain;  // optional; plays beside the flight, and stops when the last coin has landed
  int CurrencyCount = 10;
  float MinDuration = 0.75f, MaxDuration = 1;  // seconds, for a distance of zero and for the height of the screen
  // seconds; the delays are those of the first and the last coin.
  float DurationDiffBetweenStartAndEnd = 0.3f, StartDelay = 0, EndDelay = 0.5f;

  FlyingCurrencies::FlyingCurrenciesSetup setup;
  std::vector<Bird> elements;
  Vec3 from, to;
  int started = 0, landed = 0;
  float skipMultiplier = 1;

 public:
  using Authored =
      Fields<Component, &FlyingCurrenciesAnimator::CurrencyCount, &FlyingCurrenciesAnimator::MinDuration,
             &FlyingCurrenciesAnimator::MaxDuration, &FlyingCurrenciesAnimator::DurationDiffBetweenStartAndEnd,
             &FlyingCurrenciesAnimator::StartDelay, &FlyingCurrenciesAnimator::EndDelay,
             &FlyingCurrenciesAnimator::chain>;
};

}  // namespace lumaro
