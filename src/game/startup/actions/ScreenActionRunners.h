#pragma once
#include "game/startup/actions/BaseActionRunner.h"

namespace lumaro {

class EngineFactory;

// Actions that show something, and end when the player is done with it. What cannot be loaded is left out.

class ShowDialogActionRunner final : public BaseActionRunner<config::ShowDialogAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
};

class ShowTutorialPopupActionRunner final : public BaseActionRunner<config::ShowTutorialPopupAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
};

// Older content still asks for it; new features announce themselves.
class ShowFeatureUnlockedDialogActionRunner final : public BaseActionRunner<config::ShowFeatureUnlockedDialogAction> {
  Task<> RunAction(Ptr<Action>, Ref<ActionRequest>) override { co_await NextFrame(); }
};

}  // namespace lumaro
