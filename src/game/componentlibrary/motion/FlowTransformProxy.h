#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Gives an object a name, so that animations of other screens can find it. If several objects have the same name, the
// one that was enabled last is used.
class FlowTransformProxy final : public Component {
 public:
  static FlowTransformProxy* GetProxy(const std::string& name);  // returns null when no active object has this name
  static Transform* GetTransform(const std::string& name);
  static std::vector<Ref<FlowTransformProxy>> GetAllProxies(const std::string& name);

  const std::string& Identifier() const { return identifier; }
  void Set(std::string name);
  void UpdateProxy();  // registers the name
  void Clear();

  void OnEnabled() override {
    if (autoUpdateProxy) UpdateProxy();
  }
  void OnDisabled() override { Clear(); }

 private:
  std::string identifier;
  bool autoUpdateProxy = true;

 public:
  using Authored = Fields<Component, &FlowTransformProxy::identifier, &FlowTransformProxy::autoUpdateProxy>;
};

}  // namespace lumaro
