#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Creates copies of templates for QVRootUI. An app can use its own implementation, for example to inject services or to
// pool objects.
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
