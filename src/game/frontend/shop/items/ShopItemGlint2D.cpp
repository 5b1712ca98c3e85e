#include "game/frontend/shop/items/ShopItemGlint2D.h"

#include "core/collections/ListChanges.h"
#include "core/math/QVRandom.h"
#include "game/ui/motion/AnimSequencer.h"

namespace lumaro {

Task<> ShopItemGlint2D::WaitRandomPeriod() { return Wait(QVRandom::Shared().Range(minWaitTime, maxWaitTime)); }

Task<> ShopItemGlint2D::PlayGlint() {
  Shuffle(animations);
  while (!animations.empty()) {
    for (const Ref<AnimSequencer>& animation : animations) {
      co_await WaitRandomPeriod();
      co_await animation->PlayCoroutine();
    }
  }
}

}  // namespace lumaro
