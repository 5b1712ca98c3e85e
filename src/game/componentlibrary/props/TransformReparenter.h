#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Moves an object to another parent for a while, for example for an animation above all other screens. Return() moves
// it back with its old position, size and order.
class TransformReparenter {
 public:
  TransformReparenter() = default;
  TransformReparenter(const Ref<Transform>& target, const Ref<Transform>& newParent) { Reparent(target, newParent); }

  void Reparent(const Ref<Transform>& lent, const Ref<Transform>& newParent) {
    target = lent;
    previousParent = target->Parent();
    wasRoot = !previousParent;
    previousScale = target->LocalScale();
    previousPosition = target->LocalPosition();
    previousRotation = target->LocalRotation();
    previousSiblingIndex = target->SiblingIndex();
    target->SetParent(newParent);
  }
  void Return() {  // does nothing if the old parent was destroyed
    if (!target || (!previousParent && !wasRoot)) return;
    target->SetParent(previousParent);
    target->SetLocalScale(previousScale);
    target->SetLocalPosition(previousPosition);
    target->SetLocalRotation(previousRotation);
    target->SetSiblingIndex(previousSiblingIndex);
  }

 private:
  Ref<Transform> target, previousParent;
  bool wasRoot = false;
  Vec3 previousScale, previousPosition;  // relative to the old parent, like the next fields
  Quat previousRotation;
  std::int32_t previousSiblingIndex = 0;
};

}  // namespace lumaro
