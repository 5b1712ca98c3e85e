#include "game/ui/motion/TransformHelper.h"

namespace lumaro {

void TransformHelper::SetLocalPosition(Vec3 position) {
  if (rect) rect->SetAnchoredPosition3D(position);
  else if (transform) transform->SetLocalPosition(position);
}

Vec3 TransformHelper::LocalPositionOf(const Transform& other) const {
  const Transform* parent = transform ? transform->Parent() : nullptr;
  const Vec3 place = parent ? parent->InverseTransformPoint(other.Position()) : other.Position();
  // The anchored position depends on the anchors.
  return rect ? place - rect->LocalPosition() + rect->AnchoredPosition3D() : place;
}

}  // namespace lumaro
