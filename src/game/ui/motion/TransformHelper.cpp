/*
 * Routes moves to the anchored position when the object has a RectTransform, and to the plain
 * local position otherwise. Rotation and scale use the Transform in both cases.
 */
#include "game/ui/motion/TransformHelper.h"

#include "engine/tween/Tweens.h"

namespace lumaro {

void TransformHelper::SetLocalPosition(Vec3 position) {
  if (rect) rect->SetAnchoredPosition3D(position);
  else if (transform) transform->SetLocalPosition(position);
}

Tween TransformHelper::DOLocalMove(Vec3 position, float duration) const {
  if (!rect) return transform ? LocalMoveTo(*transform, position, duration) : Tween();
  return ValueTo({rect, &RectTransform::AnchoredPosition3D}, {rect, &RectTransform::SetAnchoredPosition3D}, position,
                 duration)
      .Target(rect);
}
Tween TransformHelper::DOLocalRotate(Vec3 degrees, float duration) const {
  return transform ? RotateTo(*transform, degrees, duration) : Tween();
}
Tween TransformHelper::DOLocalScale(Vec3 scale, float duration) const {
  return transform ? ScaleTo(*transform, scale, duration) : Tween();
}

Vec3 TransformHelper::LocalPositionOf(const Transform& other) const {
  const Transform* parent = transform ? transform->Parent() : nullptr;
  // Converts the world position into the parent's space; without a parent, the two are the same.
  const Vec3 place = parent ? parent->InverseTransformPoint(other.Position()) : other.Position();
  // The anchored position depends on the anchors.
  return rect ? place - rect->LocalPosition() + rect->AnchoredPosition3D() : place;
}

}  // namespace lumaro
