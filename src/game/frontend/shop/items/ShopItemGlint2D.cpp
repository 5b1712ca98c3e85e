#include "game/frontend/shop/items/ShopItemGlint2D.h"

#include "core/collections/ListChanges.h"
#include "core/random/QVRandom.h"
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

float ShopItemGlint2D::RandomPeriod() const { return QVRandom::Shared().Range(minWaitTime, maxWaitTime); }

// This starts no other tasks, because many glints run at the same time and each new task allocates memory.
Task<> ShopItemGlint2D::PlayGlint() {
  Shuffle(animations);
  bool waitsFirst = QVRandom::Shared().Range(0.0f, 1.0f) > 0.5f;  // false: the first animation plays at once
  while (!animations.empty()) {
    for (const Ref<AnimSequencer>& animation : animations) {
      if (std::exchange(waitsFirst, true))
        for (float left = RandomPeriod(); left > 0; left -= FrameClock::Current().DeltaTime()) co_await NextFrame();
      animation->TriggerFromEvent(SequenceEventActions::PlayFromStart);
      while (animation->IsPlaying()) co_await NextFrame();
    }
  }
}

}  // namespace lumaro
