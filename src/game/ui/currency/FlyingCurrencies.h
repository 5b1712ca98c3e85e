#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/scene/RectTransform.h"
#include "model/config.fwd.h"
#include "model/config/shop.h"
#include "model/noxaudio.fwd.h"

namespace lumaro {

class FlyingCurrenciesAnimator;
class GameCanvas;
class VantorPooling;

// Lets a flock of coins, stars or hearts fly from where they were won to where they are counted, above all dialogs.
// Whatever is missing, a flight always ends with its OnComplete, and gives the input back.
class FlyingCurrencies final : public Object {
 public:
  struct FlyingCurrenciesSetup {
    Ptr<config::FlyingCurrencyDefinition> FlyingCurrencyDefinition{};
    Ref<RectTransform> Source{}, Destination{};
    float Delay = 0;  // seconds
    // how many so far, and which share of the flock
    Callback<int, float> OnElementFlightStarted{}, OnElementFlightEnded{};
    Callback<> OnComplete{};
    Callback<float> ProgressCallback{};  // in each frame, up to 1
    bool LockInteractions = false;
    int ElementCountOverride = 0;  // below 1: as many as the flock's template says
  };

  FlyingCurrenciesAnimator* AnimateCurrency(FlyingCurrenciesSetup setup);  // to hurry it; none when nothing flies
  // The smallest pile that is large enough, of those that the currency has.
  static config::FlyingCurrencyDefinition* FlockFor(const config::CurrencyDefinition& currency, int gained);
  bool AnimatingCurrencies() const { return numCurrenciesAnimating > 0; }
  void SetSpeedMultiplier(float value) { globalSpeedMultiplier = value; }  // of flights to come
  void ResetSpeedMultiplier() { globalSpeedMultiplier = 1; }

  void OnInjected() override;

 private:
  Task<> PrePool(Ptr<config::FlyingCurrencyDefinition> definition);
  Task<> AnimateCurrencyCoroutine(Ref<FlyingCurrenciesAnimator> flock, FlyingCurrenciesSetup setup);

  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<VantorPooling> pool;
  Inject<GameCanvas> gameCanvas;
  float globalSpeedMultiplier = 1;
  int numCurrenciesAnimating = 0;
};

}  // namespace lumaro
