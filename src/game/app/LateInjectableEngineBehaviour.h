#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Base of a component that may start before or after it is injected. LateInjectStart runs as soon as both have
// happened, and again at every later injection.
class LateInjectableEngineBehaviour : public Component {
 public:
  void OnInjected() override {
    hasInjected = true;
    if (hasStarted) LateInjectStart();
  }
  void OnStarted() override {
    hasStarted = true;
    if (hasInjected) LateInjectStart();
  }

 protected:
  virtual void LateInjectStart() = 0;

 private:
  bool hasInjected = false;
  bool hasStarted = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
