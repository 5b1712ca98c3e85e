#pragma once
#include "engine/tween/TweenState.h"

namespace engine {

// Lets all running tweens go on, in the order in which they were started.
class TweenRunner {
 public:
  static TweenRunner& Current();
  TweenRunner();

  void Add(TweenState& tween);       // plays from the next step on
  void Remember(TweenState& tween);  // also a resting tween can be ended with its target
  void Step(bool late);
  std::vector<Ref<TweenState>> Of(const Object* target);

 private:
  std::vector<Ref<TweenState>> running;
  std::vector<Weak<TweenState>> known;
  std::size_t knownAfterCleaning = 0;
};

}  // namespace engine
