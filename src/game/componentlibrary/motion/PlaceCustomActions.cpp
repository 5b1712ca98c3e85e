#include "game/componentlibrary/motion/PlaceCustomActions.h"

#include "core/math/With.h"
#include "engine/app/Random.h"

namespace lumaro {

void MoveTransformCustomAction::Setup(Vec3 start, Vec3 end, const Ref<Transform>& moved) {
  from = start;
  to = end;
  target = moved;
}

void MoveTransformCustomAction::PerformAction(float easedValue) {
  auto share = [](float value) { return std::clamp(value, 0.0f, 1.0f); };
  Show({Along(from.x, to.x, share(XCurve.Evaluate(easedValue))),
        Along(from.y, to.y, share(YCurve.Evaluate(easedValue))), Along(from.z, to.z, share(easedValue))});
}

void MoveToTransformCustomAction::Measure() {
  posFrom = GetPosition(from);
  posTo = GetPosition(to);
}

void MoveToTransformCustomAction::Move(float easedValue) {
  SetTransform({Along(posFrom.x, posTo.x, XCurve.Evaluate(easedValue)),
                Along(posFrom.y, posTo.y, YCurve.Evaluate(easedValue)), Along(posFrom.z, posTo.z, easedValue)});
}

void MoveRelativeCustomAction::PerformCache() {
  const Vec3 here = target->LocalPosition(), way = toRect->LocalPosition() - fromRect->LocalPosition();
  fromPos = animateOut ? here : here - way;
  toPos = animateOut ? here + way : here;
  cached = true;
}

void MoveRelativeCustomAction::PerformAction(float easedValue) {
  if (onlyCacheWhenPlay && !cached) PerformCache();
  SetTransform(NoZ(Along(fromPos, toPos, std::clamp(easedValue, 0.0f, 1.0f))));
}

void RotateCustomAction::Measure() {
  rotFrom = target->Rotation().EulerAngles();
  rotTo = rotFrom + (randomBetween ? Along(offset, offset2, Random::Value()) : offset);
}

void LerpToRectTransform::Setup(const Ref<RectTransform>& start, const Ref<RectTransform>& end,
                                const Ref<RectTransform>& moved) {
  from = start;
  to = end;
  target = moved;
}

void LerpToRectTransform::PerformAction(float easedValue) {
  if (!target) return;
  const float share = std::clamp(easedValue, 0.0f, 1.0f);
  target->SetPivot(Along(from->Pivot(), to->Pivot(), share));
  target->SetAnchorMax(Along(from->AnchorMax(), to->AnchorMax(), share));
  target->SetAnchorMin(Along(from->AnchorMin(), to->AnchorMin(), share));
  target->SetOffsetMax(Along(from->OffsetMax(), to->OffsetMax(), share));
  target->SetOffsetMin(Along(from->OffsetMin(), to->OffsetMin(), share));
  target->SetPosition(Along(from->Position(), to->Position(), share));
}

}  // namespace lumaro
