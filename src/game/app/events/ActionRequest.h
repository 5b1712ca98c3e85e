#pragma once
#include "core/tasks/TaskRunner.h"
#include "data/List.h"
#include "model/analytics.model.v2.fwd.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

// A list of actions from the content. They run one after the other.
struct ActionList {
  std::vector<Ptr<config::BaseActionTemplate>> Actions;
  Ptr<analytics::model::v2::AnalyticsEventBaseTO> AnalyticEvent;  // sent when the list starts; optional
};

// A request to ActionsSystem to run actions. The caller, the system and the runners of the actions share it.
class ActionRequest final : public Object {
 public:
  explicit ActionRequest(std::vector<ActionList> lists) : ActionLists(std::move(lists)) {}
  static Ref<ActionRequest> FromActions(std::vector<Ptr<config::BaseActionTemplate>> actions) {
    return New<ActionRequest>(std::vector{ActionList{std::move(actions), nullptr}});
  }
  static Ref<ActionRequest> FromActions(const List<config::BaseActionTemplate>& actions) {
    return FromActions(ActionsOf(actions));
  }
  static std::vector<Ptr<config::BaseActionTemplate>> ActionsOf(const List<config::BaseActionTemplate>& actions);
  void CancelRemainingActions() { cancelled = true; }
  bool Cancelled() const { return cancelled; }

  const std::vector<ActionList> ActionLists;
  TaskHandle Output_Coroutine;
  bool Output_ShouldCancelNormalFlow = false;  // true: the actions take the player to another place
  Callback<> OnComplete;

 private:
  bool cancelled = false;
};

}  // namespace lumaro
