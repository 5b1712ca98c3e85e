#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Lends an object to another parent, for an animation over everything else, and gives it back as it was.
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
  void Return() {  // without its old parent it stays where it is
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
  Vec3 previousScale, previousPosition;  // within the old parent, as the rest
  Quat previousRotation;
  std::int32_t previousSiblingIndex = 0;
};

}  // namespace lumaro
