#pragma once
#include "core/injection/SignalCommand.h"
#include "core/tasks/TaskRunner.h"
#include "game/services/actions/BaseActionRunner.h"
#include "logic/Systems.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

namespace logic {
class VexorPlayerData;
}
class ActionsSystem;
class LumaroVideoAdController;
class VideoAdController;

// Starts the ads at a time that the content defines, when the player can be asked for their age. Otherwise the ads
// start with the session.
class InitialiseVideoAdsActionRunner final : public BaseActionRunner<config::InitialiseVideoAdsAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<VideoAdController> videoAdController;
  Inject<LumaroVideoAdController> lumaroVideoAdController;
};

struct InitialiseVideoAdsWithoutConsentEvent {
  Callback<> OnComplete;
};

// Called at the start of every session. It passes the player's id to the ads provider, and starts the ads if the
// content wants this.
class InitialiseVideoAdsWithoutConsentCommand final : public SignalCommand<InitialiseVideoAdsWithoutConsentEvent> {
 public:
  void Execute(const InitialiseVideoAdsWithoutConsentEvent& event) override {
    coroutineRunner->StartCoroutine(Run(event.OnComplete));
  }

 private:
  Task<> Run(Callback<> onComplete);
  Task<> Prepare();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<config::GameConfig> gameConfig;
  Inject<ActionsSystem> actionsSystem;
  Inject<VideoAdController> videoAdController;
  Inject<logic::Requirements> requirements;
  Inject<logic::VexorPlayerData> playerData;
};

}  // namespace lumaro
