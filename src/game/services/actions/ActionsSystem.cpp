/*
 * Carries out a request in one coroutine: a first pass prepares the runners of all lists, and a
 * second runs the actions in order, each awaited before the next. Runners are looked up by the
 * action's type in the map that Register fills.
 */
#include "game/services/actions/ActionsSystem.h"

#include "game/services/analytics/VantorAppAnalytics.h"

namespace lumaro {

static constexpr int kNoRunner = 1700;

TaskHandle ActionsSystem::Run(const Ref<ActionRequest>& request) {
  // The handle is stored only once StartCoroutine returns, so actions that finish at once run
  // before the request has it.
  request->Output_Coroutine = coroutine->StartCoroutine(RunTask(request));
  return request->Output_Coroutine;
}

// Takes the reference by value, so the coroutine keeps the request alive while it waits.
Task<> ActionsSystem::RunTask(Ref<ActionRequest> request) {
  for (const ActionList& list : request->ActionLists)
    for (const auto& action : list.Actions)
      if (IActionRunner* runner = GetRunner(*action)) runner->PrepareFor(*request);

  for (const ActionList& list : request->ActionLists) {
    if (list.AnalyticEvent) analytics->TrackEvent(list.AnalyticEvent);
    for (const auto& action : list.Actions) {
      IActionRunner* runner = GetRunner(*action);
      if (!runner) continue;
      co_await runner->Run(action, request);
      // Checked only after an action, so the present one still ends. Later lists then send no
      // analytics event, and OnComplete is not called.
      if (request->Cancelled()) co_return;
    }
  }
  if (request->OnComplete) request->OnComplete();
}

IActionRunner* ActionsSystem::GetRunner(const config::BaseActionTemplate& action) const {
  // An action without a runner is skipped, not fatal. It is logged twice, once in each pass of
  // RunTask.
  if (const Ref<IActionRunner>* runner = templateToHandlerMap.Find(&action.Type())) return runner->get();
  Logger::Error(kNoRunner, Concat("Action runner not found for ", action.Type().name));
  return nullptr;
}

}  // namespace lumaro
