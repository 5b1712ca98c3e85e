#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Ends a short effect a fixed time after each enabling: a pooled object goes back to its pool, any other is destroyed.
class DestroyAfterTime final : public Component {
 public:
  // Takes the component that the object has, or adds one. With removeComponent a pooled object returns without it.
  static DestroyAfterTime* Add(const Ref<SceneObject>& gameObject, float time, bool removeComponent);

  void OnEnabled() override;
  void OnUpdate() override;

 private:
  float destroyInSeconds = 1.5f;
  bool removeComponent = false;
  double releaseTime = 0;  // seconds of the frame clock

 public:
  using Authored = Fields<Component, &DestroyAfterTime::destroyInSeconds, &DestroyAfterTime::removeComponent>;
};

// Marks a template that takes the place of a shared one. It has no behaviour.
class MerrowOverridePrefab final : public Component {
 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
