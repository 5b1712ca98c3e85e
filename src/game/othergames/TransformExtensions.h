#pragma once
#include "engine/EngineClasses.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "model/config/common.fwd.h"

namespace lumaro {

class AnimSequencer;

// Functions to place, hide and sort scene objects. They do nothing for null or destroyed objects.

struct TransformExtensions {
  static void Clear(const Ref<Transform>& transform);  // resets the local position, rotation and scale
  // Copies the world position, the world rotation and the local scale.
  static void Set(const Ref<Transform>& transform, const Ref<Transform>& otherTransform);
  // Each of these changes one component of the position.
  static void SetLocalX(const Ref<Transform>& transform, float value);
  static void SetLocalY(const Ref<Transform>& transform, float value);
  static void SetLocalZ(const Ref<Transform>& transform, float value);
  static void SetAnchoredPositionX(const Ref<RectTransform>& rectTransform, float value);
  static void SetAnchoredPositionY(const Ref<RectTransform>& rectTransform, float value);
  // Makes the object a child of `moveTo`, in its centre and with its size. Both must be RectTransforms.
  static void MoveToParentAndMatchSize(const Ref<Transform>& sourceTransform, const Ref<Transform>& moveTo);
  // Makes the object larger for a short time, in real time. Running tweens of the object are completed first, so that
  // repeated pulses do not add up.
  static void Pulse(Transform& toPulse, float scale, float duration);
};

// Reads positions and rotations from the content. They are in world space.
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
  static void SetHideFlagsRecursive(const Ref<SceneObject>& go, HideFlags flags);
  // Deactivates an object that has a parent. If `alsoMoveToParent` is set, the object becomes its child.
  static void HideIfParented(const Ref<SceneObject>& go, const Ref<Transform>& alsoMoveToParent = nullptr);
};

struct ScrollRectExtensions {
  // Returns the vertical NormalizedPosition at which the height `targetYPos` of the content is in the middle of the
  // view.
  static float GetVerticalLerpValForCentredChildPosition(const Ref<ScrollView>& scrollRect, float targetYPos);
};

struct UIAnimSequencerExtensions {
  static Task<> PlaySequenceUntilEnd(Ref<AnimSequencer> sequence);
};

struct MaterialExtensions {
  // Removes all keywords that contain one of `prefixesToRemove`, and then adds `keywordsToAdd`.
  static void SetKeywords(const Ref<Material>& material, const std::vector<std::string>& prefixesToRemove,
                          const std::vector<std::string>& keywordsToAdd);
};

}  // namespace lumaro
