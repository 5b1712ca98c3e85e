#pragma once
#include "game/services/actions/BaseActionRunner.h"

namespace lumaro {

class VantorAppAnalytics;

// Does what content asks for: show this, wait, set that flag, start a song. The actions of a request run one after
// another.
//   co_await actions->Run(ActionRequest::FromActions(milestone.actions));
class ActionsSystem final : public Object {
 public:
  // `runners` calls Register for every kind of action, once the system is injected.
  explicit ActionsSystem(Callback<ActionsSystem&> runners) : registerRunners(std::move(runners)) {}

  // Every runner has seen the request when this returns, and the actions that take no time at its start are done.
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
  IActionRunner* GetRunner(const config::BaseActionTemplate& action) const;  // by its exact type

  const Callback<ActionsSystem&> registerRunners;
  Inject<DiContainer> container;
  Inject<ICoroutineRunner> coroutine;
  Inject<VantorAppAnalytics> analytics;
  OrderedMap<const TypeInfo*, Ref<IActionRunner>> templateToHandlerMap;
};

}  // namespace lumaro
