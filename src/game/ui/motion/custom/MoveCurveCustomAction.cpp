#include "game/ui/motion/custom/MoveCurveCustomAction.h"

#include "engine/app/Random.h"

namespace lumaro {

void MoveBetweenTransforms::SetTransform(Vec3 position) {
  if (!target) return;
  UseLocalPosition ? target->SetLocalPosition(position) : target->SetPosition(position);
}

void MoveCurveCustomAction::Measure() {
  way.from = GetPosition(from);
  way.to = GetPosition(to);
  way.left = CurvedWay::LeftOf(way.to - way.from);
  way.blend = Random::Value();
  cachedStartPos = GetPosition(target);
}

}  // namespace lumaro
