#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Each context has its own runner for tasks. ICoroutineRunner is the runner of the nearest context. With the following
// types a class selects the runner of the app, the session or the scene.
class AppCoroutineRunner : public ICoroutineRunner {};
class SessionCoroutineRunner : public ICoroutineRunner {};
class SceneCoroutineRunner : public ICoroutineRunner {};

// Runs tasks on its scene object. They stop when the object is destroyed or deactivated.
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

// A runner for a component that needs its own runner in any context. While the runner is disabled, its functions do
// nothing and StartCoroutine returns an empty handle.
class EngineCoroutineRunner : public ComponentCoroutineRunner<ICoroutineRunner> {
 public:
  virtual bool StopDestroyOnLoad() const { return true; }  // keeps its root object when the scene changes
  void OnCreated() override;
  TaskHandle StartCoroutine(Task<> routine, Callback<std::exception_ptr> onException = {}) override;
  void StopCoroutine(const TaskHandle& routine) override;
  void StopAllCoroutines() override;

 protected:
  bool IsAlive() const { return Enabled() && ActiveInHierarchy(); }
};

}  // namespace lumaro
