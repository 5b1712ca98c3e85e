#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "model/config.fwd.h"

namespace lumaro {

// Placing, hiding and layering of scene objects. An object that is missing or destroyed is passed over.

struct TransformExtensions {
  // Copies the other's world position, world rotation and local scale.
  static void Set(const Ref<Transform>& transform, const Ref<Transform>& otherTransform);
  // Makes it a child of moveTo, centred and of the same size. Both must be RectTransforms.
  static void MoveToParentAndMatchSize(const Ref<Transform>& sourceTransform, const Ref<Transform>& moveTo);
  // A short swell of its scale, in real time. Its running tweens are completed first, so pulses do not add up.
  static void Pulse(Transform& toPulse, float scale, float duration);
};

// A world position and rotation as content stores them.
struct TransformTemplateExtensions {
  static Ptr<config::TransformTemplate> Create(const Transform& transform);
  static void Apply(const config::TransformTemplate& stored, Transform& transform);
  static Vec3 GetPosition(const config::TransformTemplate& stored);
  static Quat GetRotation(const config::TransformTemplate& stored);
  static void SetPosition(config::TransformTemplate& stored, Vec3 position);
  static void SetRotation(config::TransformTemplate& stored, Quat rotation);
};

struct GameObjectExtensions {
  static void SetLayerAndChildLayers(const Ref<SceneObject>& go, int layer);
  // Deactivates an object that has a parent, and moves it below alsoMoveToParent where that exists.
  static void HideIfParented(const Ref<SceneObject>& go, const Ref<Transform>& alsoMoveToParent = nullptr);
};

struct MaterialExtensions {
  // Removes every keyword that contains one of prefixesToRemove, anywhere in it, then appends keywordsToAdd.
  static void SetKeywords(const Ref<Material>& material, const std::vector<std::string>& prefixesToRemove,
                          const std::vector<std::string>& keywordsToAdd);
};

}  // namespace lumaro
