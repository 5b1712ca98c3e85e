#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Ends a short effect a fixed time after it is enabled. A pooled object returns to its pool; others are destroyed.
class DestroyAfterTime final : public Component {
 public:
  // Uses the object's existing component or adds one. With removeComponent the component is removed before the object
  // returns to its pool.
  static DestroyAfterTime* Add(const Ref<SceneObject>& gameObject, float time, bool removeComponent);

  void OnEnabled() override;
  void OnUpdate() override;

 private:
  float destroyInSeconds = 1.5f;
  bool removeComponent = false;
  double releaseTime = 0;  // seconds on the frame clock

 public:
  using Authored = Fields<Component, &DestroyAfterTime::destroyInSeconds, &DestroyAfterTime::removeComponent>;
};

// Marks a template that replaces a shared one. It has no functions.
class MerrowOverridePrefab final : public Component {
 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
