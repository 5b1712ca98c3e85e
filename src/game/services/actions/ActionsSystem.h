#pragma once
#include "game/services/actions/BaseActionRunner.h"

namespace lumaro {

class VantorAppAnalytics;

// Runs the actions that the content defines, such as showing a bubble, waiting, setting a flag or starting a song. The
// actions of a request run one after the other.
//   co_await actions->Run(ActionRequest::FromActions(milestone.actions));
class ActionsSystem final : public Object {
 public:
  // `runners` must call Register for every kind of action. It is called when the system is injected.
  explicit ActionsSystem(Callback<ActionsSystem&> runners) : registerRunners(std::move(runners)) {}

  // When this returns, every runner was prepared, and the first actions that need no time are done.
  TaskHandle Run(const Ref<ActionRequest>& request);

  void OnInjected() override { registerRunners(*this); }
  template <class TRunner> void Register() {
    templateToHandlerMap[&TRunner::Action::info] = container->Create<TRunner>();
  }
  bool HasRunner(const TypeInfo& actionType) const { return templateToHandlerMap.Find(&actionType) != nullptr; }
  template <class TRunner> TRunner* FindRunner() const {
    for (const auto& [type, runner] : templateToHandlerMap)
      if (auto* found = dynamic_cast<TRunner*>(runner.get())) return found;
    return nullptr;
  }

 private:
  Task<> RunTask(Ref<ActionRequest> request);
  // Finds the runner for the action's exact type.
  IActionRunner* GetRunner(const config::BaseActionTemplate& action) const;

  const Callback<ActionsSystem&> registerRunners;
  Inject<DiContainer> container;
  Inject<ICoroutineRunner> coroutine;
  Inject<VantorAppAnalytics> analytics;
  OrderedMap<const TypeInfo*, Ref<IActionRunner>> templateToHandlerMap;
};

}  // namespace lumaro
