#include "game/startup/actions/FtueActionRunners.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/tutorials/FtueUiElements.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserFtueCounters.h"
#include "logic/profile/UserFtueFlags.h"
#include "model/config/requirements.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

Task<> SetFtueFlagActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  // Runs in the background, so that the request does not wait for the server.
  coroutineRunner->StartCoroutine(SetWhenRulesAreFree(action));
  return {};
}

Task<> SetFtueFlagActionRunner::SetWhenRulesAreFree(Ptr<Action> action) {
  co_await client->Answered();
  config::FtueFlag* flag = action->Flag();
  if (!flag || flags->IsFlagSet(flag) == action->Value) co_return;
  if (flag->PerSessionClientOnly) co_return flags->SetLocalClientFlag(flag, action->Value);
  auto audit = New<vantor::commands::SetFtueFlag_VexorAudit>(action->Root());
  audit->set_Flag(flag);
  audit->Value = action->Value;
  client->Execute(audit);
}

Task<> ModifyFtueCounterActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  config::FtueCounter* counter = action->Counter();
  if (!counter || (action->ResetToZero ? counters->GetCount(counter) : action->ValueDelta) == 0) return {};
  auto audit = New<vantor::commands::ModifyFtueCounter_VexorAudit>(action->Root());
  audit->set_counter(counter);
  audit->changeDelta = action->ValueDelta;
  audit->resetToZero = action->ResetToZero;
  audit->resetToZeroAndApplyDelta = action->ResetToZeroAndApplyDelta;
  client->Execute(audit);
  return {};
}

// Waits for the end of the started actions, even if they fail or are cancelled.
Task<> FtueTriggerActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  if (action->trigger == FtueTriggerEventType::NA) co_return;
  const FtueTriggerEvent event(action->trigger, action->triggerable_id, action->waitToFinish);
  trigger->Dispatch(event);
  if (event.ResultOutput) co_await event.ResultOutput->ActionCoroutine();
}

Task<> RefreshFtueUIElementsActionRunner::RunAction(Ptr<Action>, Ref<ActionRequest>) {
  invalidated->Dispatch({});
  return {};
}

Task<> SetFtueElementVisibilityActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  for (const std::string& id : action->elements) {
    FtueUiElement* element = elements->FindLastActiveElementById(id);
    if (!element) continue;
    if (action->show == config::YesNoAny::Any) element->Refresh();
    else element->ForceSetVisible(action->show == config::YesNoAny::Yes);
  }
  return {};
}

}  // namespace lumaro
