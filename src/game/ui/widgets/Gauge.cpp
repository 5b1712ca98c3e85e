#include "game/ui/widgets/Gauge.h"

#include "engine/tween/Tweens.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

void Gauge::SetValue(float share) {
  share = share > 0 ? std::min(share, 1.0f) : 0;
  if (share == value) return;
  value = share;
  MarkVerticesDirty();
}

void Gauge::MoveTo(float share) {
  const Motion& motion = Motion::kNumbers;
  ValueTo({this, &Gauge::Value}, {this, &Gauge::SetValue}, share, motion.seconds)
      .Ease(motion.ease)
      .Target(this)
      .Phase(UpdatePhase::Normal, /*unscaled=*/true);
}

}  // namespace lumaro
