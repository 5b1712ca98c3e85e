#pragma once
#include "game/app/events/ActionRequest.h"
#include "model/config/onboarding.h"

namespace lumaro {

// Runs one kind of action. One runner handles all requests of a session, and several at the same time. So keep the data
// of an action in its task, not in members.
class IActionRunner : public Object {
 public:
  virtual void PrepareFor(ActionRequest& request) {}  // called before the request's first action runs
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
