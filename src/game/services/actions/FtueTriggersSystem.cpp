/*
 * Turns the FTUE content into a lookup table at injection, then answers trigger events from it.
 * OnInjected filters and sorts the templates, RegisterTrigger files them by event type and id, and
 * only then is OnTrigger subscribed, so no event meets a half-built table. OnTrigger and the query
 * methods share TryGetAssociatedTemplates and AreRequirementsMet, so they judge a trigger alike.
 * What OnTrigger finds goes to ActionsSystem as one request, and its progress returns through the
 * event's shared result.
 */
#include "game/services/actions/FtueTriggersSystem.h"

#include "game/config/AppConfig.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/analytics/DynamicEvent.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"

namespace lumaro {

void FtueTriggersSystem::OnInjected() {
  Enabled = AppProfile::HasTutorials() && !*AppConfig::SKIP_FTUE;
  std::vector<config::FtueTriggerTemplate*> ours;
  for (config::FtueTriggerTemplate& trigger : gameConfig->FtueTriggers)
    if (logic::GameConfigMetaLogicExtensions::MatchesAbGroup(*gameConfig->FtueConfig, trigger.abGroups))
      ours.push_back(&trigger);
  // Equal priorities keep their order in the content, so 5, 9, 5 becomes 9, first 5, second 5. The
  // registration below appends in this order, which leaves the list under each key sorted too.
  SortStable(ours, [](const auto* a, const auto* b) { return b->priority <=> a->priority; });
  for (config::FtueTriggerTemplate* trigger : ours) {
    RegisterTrigger(trigger->trigger, trigger->triggerable_id, *trigger);
    for (const config::FtueTriggerGroup& also : trigger->triggers)
      RegisterTrigger(also.trigger, also.triggerable_id, *trigger);
  }
  triggered->Add(this, &FtueTriggersSystem::OnTrigger);
}

void FtueTriggersSystem::RegisterTrigger(
    FtueTriggerEventType type, const std::string& triggerId, config::FtueTriggerTemplate& trigger) {
  if (type != FtueTriggerEventType::NA) templatesByTriggerType[{type, triggerId}].emplace_back(&trigger);
}

std::span<const Ptr<config::FtueTriggerTemplate>> FtueTriggersSystem::TryGetAssociatedTemplates(
    const FtueTriggerEvent& event) const {
  auto found = templatesByTriggerType.find({event.EventType, event.TriggerId});
  // Enabled is tested on each lookup, so switching it off silences events and queries at once
  // while the table stays intact.
  if (!Enabled || found == templatesByTriggerType.end()) return {};
  return found->second;
}

bool FtueTriggersSystem::AreRequirementsMet(config::FtueTriggerTemplate* trigger) const {
  if (!trigger || (flags->IsSkipTutorialFlagSet() && !trigger->ignoreSkipFTUE)) return false;
  return requirements->IsRequirementsMet(trigger->requirement.get());
}

bool FtueTriggersSystem::HasAnyPopupsOrDialogEvents(FtueTriggerEventType type, const std::string& triggerId) const {
  const FtueTriggerEvent event(type, triggerId);
  return HasTriggerWithActionOfType<config::ShowTutorialPopupAction>(event) ||
         HasTriggerWithActionOfType<config::ShowDialogAction>(event);
}

static AnalyticEvent GetAnalyticsEvent(const config::FtueTriggerTemplate& trigger) {
  if (!trigger.sendAnalyticsEvent) return nullptr;
  DynamicEvent event =
      DynamicEvent("tutorial.progress")
          .Add("tutorial_phase_id", trigger.id)
          .Add("tutorial_phase_name", trigger.idLabel);
  if (trigger.flow()) event.Add("tutorial_flow", trigger.flow()->analyticsFlowName);
  return event;
}

void FtueTriggersSystem::OnTrigger(const FtueTriggerEvent& event) {
  std::vector<ActionList> lists;
  bool found = false, cancelsNormalFlow = false;
  for (const auto& trigger : TryGetAssociatedTemplates(event)) {
    if (!AreRequirementsMet(trigger.get())) continue;
    Logger::InfoCh("Ftue", Concat(found ? "Also queuing trigger: " : "Triggering: ", trigger->idLabel));
    found = true;
    lists.push_back({ActionRequest::ActionsOf(trigger->actions), GetAnalyticsEvent(*trigger)});
    cancelsNormalFlow |= trigger->cancelNormalFlow;
    if (!trigger->continueTriggeringOthers) break;
  }

  const auto result = event.ResultOutput ? event.ResultOutput : std::make_shared<FtueTriggerEvent::Result>();
  *result = {
      .Found = found, .ActionRan = found ? New<ActionRequest>(std::move(lists)) : nullptr, .ActionComplete = !found};
  if (!found) return;
  // The result owns the request, so the callback holds the result weakly; a strong pointer would
  // form a cycle that could keep both alive. It is set before Run so that a request finishing
  // inside Run is still reported.
  result->ActionRan->OnComplete = {
      this, [asked = std::weak_ptr(result)] {
        if (auto waiting = asked.lock()) waiting->ActionComplete = true;
      }};
  actionsSystem->Run(result->ActionRan);
  // Read after Run, so an action's wish to cancel counts only if it was set by the time Run
  // returned.
  result->ShouldCancelNormalFlow = cancelsNormalFlow || result->ActionRan->Output_ShouldCancelNormalFlow;
}

}  // namespace lumaro
