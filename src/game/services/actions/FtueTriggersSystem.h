#pragma once
#include <map>

#include "game/app/events/FtueTriggerEvent.h"

namespace lumaro {

namespace logic {
class Requirements;
class UserFtueFlags;
}  // namespace logic
class ActionsSystem;

// The first-time experience: hears every FtueTriggerEvent, and runs the actions of the triggers that content has for
// that moment. Of those whose requirement is met the highest priority fires; the next one only if it lets others go on.
class FtueTriggersSystem final : public Object {
 public:
  bool Enabled = true;

  // Whether something would happen now. Every trigger of the moment counts, also one that an earlier would keep from
  // firing.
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
  bool AreRequirementsMet(config::FtueTriggerTemplate* trigger) const;  // and the player has not skipped the tutorial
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
