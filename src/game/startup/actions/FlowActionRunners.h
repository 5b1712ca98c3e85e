#pragma once
#include "game/services/actions/BaseActionRunner.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
class FrontendStateData;
class Requirements;
class UserBeatmaps;
class UserLocalisedCampaigns;
class VexorLegacyClient;
}  // namespace logic
class ActionsSystem;
class AppMusicSelector;
class ExternalAppEventDispatcher;
struct GotoRhythmGame_Event;

// Actions that control other actions, wait, or go to another part of the game.

// Runs its actions as a separate request. So when they cancel the normal flow, the outer request continues.
class ConditionalActionRunner final : public BaseActionRunner<config::ConditionalAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<logic::Requirements> requirements;
  Inject<ActionsSystem> actionsSystem;
};

class WaitActionRunner final : public BaseActionRunner<config::WaitAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<EventBus> eventBus;
};

// Starts the action's song, or the song that is selected in the menus if the action has none.
class GoToRhythmGameActionRunner final : public BaseActionRunner<config::GoToRhythmGameAction> {
  void PrepareFor(ActionRequest& request) override { request.Output_ShouldCancelNormalFlow = true; }
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::FrontendStateData> frontendState;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserLocalisedCampaigns> campaigns;
  Inject<AppMusicSelector> appMusicSelector{optional};
  Inject<Signal<GotoRhythmGame_Event>> gotoRhythmGame;
};

class DispatchExternalEventActionRunner final : public BaseActionRunner<config::DispatchExternalEventAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<ExternalAppEventDispatcher> externalEvents;
};

class RefreshShopSystemActionRunner final : public BaseActionRunner<config::RefreshShopSystemAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<logic::VexorLegacyClient> client;
};

}  // namespace lumaro
