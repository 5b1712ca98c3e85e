#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A place known by name, so that something can fly to an object of another screen. Of several with one name the last
// one that was switched on counts.
class FlowTransformProxy final : public Component {
 public:
  static FlowTransformProxy* GetProxy(const std::string& name);  // none when nobody there has it
  static Transform* GetTransform(const std::string& name);
  static std::vector<Ref<FlowTransformProxy>> GetAllProxies(const std::string& name);

  const std::string& Identifier() const { return identifier; }
  void Set(std::string name);
  void UpdateProxy();  // makes it known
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
