#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// For what stands in a scene before its services are there: it begins once it has both started and been given them.
class LateInjectableEngineBehaviour : public Component {
 public:
  void OnInjected() override { BeginWhen(isInjected = true, hasStarted); }
  void OnStarted() override { BeginWhen(hasStarted = true, isInjected); }

 protected:
  virtual void LateInjectStart() = 0;  // once

 private:
  void BeginWhen(bool one, bool other) {
    if (one && other && !std::exchange(hasBegun, true)) LateInjectStart();
  }
  bool isInjected = false, hasStarted = false, hasBegun = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
