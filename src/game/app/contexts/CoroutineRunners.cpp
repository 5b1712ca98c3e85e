#include "game/app/contexts/CoroutineRunners.h"

#include "engine/assets/SceneManager.h"

namespace lumaro {

using Base = ComponentCoroutineRunner<ICoroutineRunner>;

void EngineCoroutineRunner::OnCreated() {
  if (StopDestroyOnLoad() && !Owner()->Parent()) KeepAcrossSceneLoads(*Owner());
}

TaskHandle EngineCoroutineRunner::StartCoroutine(Task<> routine, Callback<std::exception_ptr> onException) {
  return IsAlive() ? Base::StartCoroutine(std::move(routine), std::move(onException)) : TaskHandle();
}

void EngineCoroutineRunner::StopCoroutine(const TaskHandle& routine) {
  if (IsAlive()) Base::StopCoroutine(routine);
}

void EngineCoroutineRunner::StopAllCoroutines() {
  if (IsAlive()) Base::StopAllCoroutines();
}

}  // namespace lumaro
