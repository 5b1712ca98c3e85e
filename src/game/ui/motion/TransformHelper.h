#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/tween/Tween.h"

namespace lumaro {

// Reads and writes an object's position, rotation and scale for animations. For UI objects it uses the anchored
// position. Without an object, it ignores writes and returns the default values and empty tweens.
class TransformHelper final {
 public:
  TransformHelper() = default;
  explicit TransformHelper(Transform* transform) : transform(transform), rect(As<RectTransform>(transform)) {}

  bool IsUI() const { return bool(rect); }
  const Ref<RectTransform>& Rect() const { return rect; }
  Vec3 LocalPosition() const {
    return rect ? rect->AnchoredPosition3D() : transform ? transform->LocalPosition() : Vec3();
  }
  void SetLocalPosition(Vec3 position);
  // degrees, 0 to 360
  Vec3 LocalRotation() const { return transform ? transform->LocalRotation().EulerAngles() : Vec3(); }
  void SetLocalRotation(Vec3 degrees) {
    if (transform) transform->SetLocalRotation(Quat::Euler(degrees));
  }
  Vec3 LocalScale() const { return transform ? transform->LocalScale() : Vec3(1, 1, 1); }
  void SetLocalScale(Vec3 scale) {
    if (transform) transform->SetLocalScale(scale);
  }
  Vec3 Position() const { return transform ? transform->Position() : Vec3(); }  // in world space
  void SetPosition(Vec3 position) {
    if (transform) transform->SetPosition(position);
  }

  // Durations are in seconds. DOLocalRotate takes the shorter direction.
  Tween DOLocalMove(Vec3 position, float duration) const;
  Tween DOLocalRotate(Vec3 degrees, float duration) const;
  Tween DOLocalScale(Vec3 scale, float duration) const;

  // The local position at which this object has the same position as the other one.
  Vec3 LocalPositionOf(const Transform& other) const;

 private:
  Ref<Transform> transform;
  Ref<RectTransform> rect;
};

}  // namespace lumaro
