#pragma once
#include "engine/tween/TweenState.h"

namespace engine {

// Updates all running tweens in each frame, in the order in which they were started.
class TweenRunner {
 public:
  static TweenRunner& Current();
  TweenRunner();

  void Add(TweenState& tween);       // it runs from the next frame on
  void Remember(TweenState& tween);  // remembers a paused tween too, so that it can be ended by its target
  void Step(bool late);
  std::vector<Ref<TweenState>> Of(const Object* target);

 private:
  std::vector<Ref<TweenState>> running;
  std::vector<Weak<TweenState>> known;
  std::size_t knownAfterCleaning = 0;
};

}  // namespace engine
