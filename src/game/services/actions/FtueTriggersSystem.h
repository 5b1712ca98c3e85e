#pragma once
#include <map>

#include "game/app/events/FtueTriggerEvent.h"

namespace lumaro {

namespace logic {
class Requirements;
class UserFtueFlags;
}  // namespace logic
class ActionsSystem;

// Runs the tutorials. It receives every FtueTriggerEvent, and runs the actions of the matching triggers in the content.
// Of the triggers whose requirement is met, the one with the highest priority runs. The next one runs only if the first
// one allows it.
class FtueTriggersSystem final : public Object {
 public:
  bool Enabled = true;

  // Returns whether a trigger would run now. It also counts triggers that a trigger with a higher priority would stop.
  bool HasTrigger(const FtueTriggerEvent& event) const {
    return HasTriggerWithActionOfType<config::BaseActionTemplate>(event);
  }
  bool HasAnyPopupsOrDialogEvents(FtueTriggerEventType type, const std::string& triggerId = {}) const;
  template <class T> bool HasTriggerWithActionOfType(const FtueTriggerEvent& event) const {
    for (const auto& trigger : TryGetAssociatedTemplates(event))
      for (config::BaseActionTemplate& action : trigger->actions)
        if (As<T>(&action) && AreRequirementsMet(trigger.get())) return true;
    return false;
  }
  // Also false if the player has skipped the tutorials.
  bool AreRequirementsMet(config::FtueTriggerTemplate* trigger) const;
  std::span<const Ptr<config::FtueTriggerTemplate>> TryGetAssociatedTemplates(const FtueTriggerEvent& event) const;

  void OnInjected() override;

 private:
  void RegisterTrigger(FtueTriggerEventType type, const std::string& triggerId, config::FtueTriggerTemplate& trigger);
  void OnTrigger(const FtueTriggerEvent& event);

  Inject<config::GameConfig> gameConfig;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserFtueFlags> flags;
  Inject<ActionsSystem> actionsSystem;
  Inject<Signal<FtueTriggerEvent>> triggered;
  std::map<std::pair<FtueTriggerEventType, std::string>, std::vector<Ptr<config::FtueTriggerTemplate>>>
      templatesByTriggerType;
};

}  // namespace lumaro
