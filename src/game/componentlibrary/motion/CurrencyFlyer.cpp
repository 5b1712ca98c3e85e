/*
 * Starts a tween of two seconds and destroys the whole owning object, not just this component,
 * when it completes.
 */
#include "game/componentlibrary/motion/CurrencyFlyer.h"

#include "engine/tween/Tweens.h"

namespace lumaro {

void CurrencyFlyer::Fly(Vec2 start, Vec2 end) {
  constexpr float kSeconds = 2;
  Placement()->SetPosition(Vec3(start));
  MoveTo(*Placement(), Vec3(end), kSeconds).OnComplete().Add({this, [this] { Destroy(Owner()); }});
}

}  // namespace lumaro
