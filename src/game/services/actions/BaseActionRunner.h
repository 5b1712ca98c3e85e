#pragma once
#include "game/app/events/ActionRequest.h"
#include "model/config/onboarding.h"

namespace lumaro {

// Carries out one kind of action. One runner serves all requests of a session, several at a time: what an action has to
// remember belongs into its task.
class IActionRunner : public Object {
 public:
  virtual void PrepareFor(ActionRequest& request) {}  // before the request's first action runs
  virtual Task<> Run(const Ptr<config::BaseActionTemplate>& action, const Ref<ActionRequest>& request) = 0;
};

template <class TActionTemplateType>
class BaseActionRunner : public IActionRunner {
 public:
  using Action = TActionTemplateType;
  Task<> Run(const Ptr<config::BaseActionTemplate>& action, const Ref<ActionRequest>& request) final {
    return RunAction(Cast<Action>(action.get()), request);
  }

 protected:
  virtual Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) = 0;
};

}  // namespace lumaro
