#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The base of a component that may be injected before or after it starts. LateInjectStart is called when both have
// happened, and again after each later injection.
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
