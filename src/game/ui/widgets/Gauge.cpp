#include "game/ui/widgets/Gauge.h"

#include "engine/tween/Tweens.h"

namespace lumaro {

void Gauge::SetValue(float share) {
  share = share > 0 ? std::min(share, 1.0f) : 0;
  if (share == value) return;
  value = share;
  MarkVerticesDirty();
}

void Gauge::MoveTo(float share, float seconds) {
  ValueTo({this, &Gauge::Value}, {this, &Gauge::SetValue}, share, seconds)
      .Ease(Motion::kNumbers.ease)
      .Target(this)
      .Phase(UpdatePhase::Normal, /*unscaled=*/true);
}

}  // namespace lumaro
