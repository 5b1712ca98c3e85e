#pragma once
#include "game/services/actions/BaseActionRunner.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

namespace logic {
class UserFtueCounters;
class UserFtueFlags;
class VexorLegacyClient;
}  // namespace logic
class FtueUiElements;
struct FtueStateInvalidatedEvent;
struct FtueTriggerEvent;

// Actions of the first-time experience. They send no command when nothing would change.

class SetFtueFlagActionRunner final : public BaseActionRunner<config::SetFtueFlagAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Task<> SetWhenRulesAreFree(Ptr<Action> action);
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<logic::VexorLegacyClient> client;
  Inject<logic::UserFtueFlags> flags;
};

class ModifyFtueCounterActionRunner final : public BaseActionRunner<config::ModifyFtueCounterAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<logic::VexorLegacyClient> client;
  Inject<logic::UserFtueCounters> counters;
};

class FtueTriggerActionRunner final : public BaseActionRunner<config::FtueTriggerAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<Signal<FtueTriggerEvent>> trigger;
};

class RefreshFtueUIElementsActionRunner final : public BaseActionRunner<config::RefreshFtueUIElementsAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<Signal<FtueStateInvalidatedEvent>> invalidated;
};

class SetFtueElementVisibilityActionRunner final : public BaseActionRunner<config::SetFtueElementVisibilityAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<FtueUiElements> elements;
};

}  // namespace lumaro
