#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Copies templates for the toolkit's root. An app replaces it to inject or pool them.
class IUIFactory {
 public:
  virtual ~IUIFactory() = default;
  virtual SceneObject* Instantiate(const SceneObject& prefab, const Ref<Transform>& parent) = 0;
};

class DefaultUIFactory final : public Object, public IUIFactory {
 public:
  SceneObject* Instantiate(const SceneObject& prefab, const Ref<Transform>& parent) override {
    return engine::Instantiate(prefab, parent, /*keepWorldPlacement=*/false);
  }
};

}  // namespace lumaro
