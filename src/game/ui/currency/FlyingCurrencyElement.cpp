#include "game/ui/currency/FlyingCurrencyElement.h"

#include "engine/tween/Tweens.h"
#include "game/ui/currency/LightTrail.h"
#include "game/ui/motion/CurvedWay.h"
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

void FlyingCurrencyElement::OnAuthored() {  // only the flight may play the animations
  for (const Ref<FlowMotion>& animation : {oneShotAnimation, flyAnimation})
    if (animation) animation->Settings.Activation = UIAnimSequencerSettings::ActivationTriggers::Never;
}

void FlyingCurrencyElement::OnEnabled() {
  if (oneShotAnimation) oneShotAnimation->PlayFromStart();
  if (flyAnimation) flyAnimation->Create(/*invokeReset=*/true);
}

Vec3 FlyingCurrencyElement::PlaceAt(Vec3 from, Vec3 to, float side, float share) const {
  const Vec3 aside = CurvedWay::LeftOf(to - from) * (bulge.Evaluate(share) * (2 * side - 1));
  return from + (to - from) * way.Evaluate(share) + aside;
}

void FlyingCurrencyElement::Show(Vec3 from, Vec3 to, float side, float share) {
  const Vec3 place = PlaceAt(from, to, side, share);
  const float scale = size.Evaluate(share);
  Placement()->SetLocalPosition(place);
  Placement()->SetLocalScale({scale, scale, 1});
  if (flyAnimation) flyAnimation->SetPosition(flyAnimation->Duration() * share);
  if (!trail || scale <= 0) return;
  constexpr float kStep = .022f;  // share of the flight between two points of the trail
  LightTrail::Way behind;
  for (std::size_t i = 0; i < behind.size(); ++i) {
    const Vec3 earlier = PlaceAt(from, to, side, std::max(0.0f, share - kStep * static_cast<float>(i)));
    behind[i] = (earlier - place).xy() * (1 / scale);
  }
  trail->Follow(behind);
}

}  // namespace lumaro
