#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/scene/RectTransform.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.h"
#include "model/noxaudio.fwd.h"

namespace lumaro {

class FlyingCurrenciesAnimator;
class GameCanvas;
class VantorPooling;

// Animates a group of coins, stars or hearts. They fly above all dialogs to the place where they are counted.
// OnComplete is always called and input is always unlocked at the end, even if something is missing.
class FlyingCurrencies final : public Object {
 public:
  struct FlyingCurrenciesSetup {
    Ptr<config::FlyingCurrencyDefinition> FlyingCurrencyDefinition{};
    Ref<RectTransform> Source{}, Destination{};
    float Delay = 0;  // seconds
    // The number of coins so far, and their share of all coins.
    Callback<int, float> OnElementFlightStarted{}, OnElementFlightEnded{};
    Callback<> OnComplete{};
    Callback<float> ProgressCallback{};  // called in each frame with values up to 1
    bool LockInteractions = false;
    bool TakesTurns = false;       // starts when all earlier groups of other things are on their way
    int ElementCountOverride = 0;  // below 1: the number in the template
  };

  // Returns the animation, for example to speed it up; null when nothing can fly.
  FlyingCurrenciesAnimator* AnimateCurrency(FlyingCurrenciesSetup setup);
  // Each currency has groups of several sizes. Returns the smallest one that is large enough for the gain.
  static config::FlyingCurrencyDefinition* FlockFor(const config::CurrencyDefinition& currency, int gained);
  bool AnimatingCurrencies() const { return numCurrenciesAnimating > 0; }
  void SetSpeedMultiplier(float value) { globalSpeedMultiplier = value; }  // only changes later animations
  void ResetSpeedMultiplier() { globalSpeedMultiplier = 1; }

  void OnInjected() override;

 private:
  Task<> PrePool(Ptr<config::FlyingCurrencyDefinition> definition);
  // A group that waits for others, so that one kind of thing flies after another.
  struct Turn {
    Ref<FlyingCurrenciesAnimator> flock;
    const assets::EngineAsset* thing;  // the template of its coins
  };
  bool MayLeave(const FlyingCurrenciesAnimator& flock) const;
  Task<> AnimateCurrencyCoroutine(Ref<FlyingCurrenciesAnimator> flock, FlyingCurrenciesSetup setup);

  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<VantorPooling> pool;
  Inject<GameCanvas> gameCanvas;
  float globalSpeedMultiplier = 1;
  int numCurrenciesAnimating = 0;
  std::vector<Turn> turns;
};

}  // namespace lumaro
