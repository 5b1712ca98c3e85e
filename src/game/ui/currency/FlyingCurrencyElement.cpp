#include "game/ui/currency/FlyingCurrencyElement.h"

#include "engine/tween/Tweens.h"
#include "game/ui/motion/CurvedWay.h"

namespace lumaro {

void FlyingCurrencyElement::Show(Vec3 from, Vec3 to, float side, float share) {
  const Vec3 aside = CurvedWay::LeftOf(to - from) * (bulge.Evaluate(share) * (2 * side - 1));
  Placement()->SetLocalPosition(from + (to - from) * way.Evaluate(share) + aside);
  const float scale = size.Evaluate(share);
  Placement()->SetLocalScale({scale, scale, 1});
}

void CurrencyFlyer::Fly(Vec2 start, Vec2 end) {
  constexpr float kSeconds = 2;
  Placement()->SetPosition(Vec3(start));
  MoveTo(*Placement(), Vec3(end), kSeconds).OnComplete().Add({this, [this] { Destroy(Owner()); }});
}

}  // namespace lumaro
