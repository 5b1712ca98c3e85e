#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Each context has a runner of its own. ICoroutineRunner is the nearest one; these name one level from any context
// below.
class AppCoroutineRunner : public ICoroutineRunner {};
class SessionCoroutineRunner : public ICoroutineRunner {};
class SceneCoroutineRunner : public ICoroutineRunner {};

// Runs tasks on its scene object: they end with it, and when it is switched off.
template <class Runner>
class ComponentCoroutineRunner : public Component, public Runner {
 public:
  TaskHandle StartCoroutine(Task<> routine, Callback<std::exception_ptr> onException = {}) override {
    return Component::StartCoroutine(std::move(routine), std::move(onException));
  }
  void StopCoroutine(const TaskHandle& routine) override { Component::StopCoroutine(routine); }
  void StopAllCoroutines() override { Component::StopAllCoroutines(); }
};
class BaseCoroutineRunner final : public ComponentCoroutineRunner<ICoroutineRunner> {};
class EngineAppCoroutineRunner final : public ComponentCoroutineRunner<AppCoroutineRunner> {};
class EngineSessionCoroutineRunner final : public ComponentCoroutineRunner<SessionCoroutineRunner> {};
class EngineSceneCoroutineRunner final : public ComponentCoroutineRunner<SceneCoroutineRunner> {};

// For a component that needs a runner of its own, whatever context it lives in. While it is disabled nothing is started
// or stopped, and StartCoroutine returns an empty handle.
class EngineCoroutineRunner : public ComponentCoroutineRunner<ICoroutineRunner> {
 public:
  virtual bool StopDestroyOnLoad() const { return true; }  // its root object stays when scenes are replaced
  void OnCreated() override;
  TaskHandle StartCoroutine(Task<> routine, Callback<std::exception_ptr> onException = {}) override;
  void StopCoroutine(const TaskHandle& routine) override;
  void StopAllCoroutines() override;

 protected:
  bool IsAlive() const { return Enabled() && ActiveInHierarchy(); }
};

}  // namespace lumaro
