#pragma once
#include "core/injection/SignalCommand.h"
#include "core/tasks/TaskRunner.h"
#include "game/services/actions/BaseActionRunner.h"
#include "logic/Systems.h"

namespace lumaro {

namespace logic {
class VexorPlayerData;
}
class ActionsSystem;
class LumaroVideoAdController;
class VideoAdController;

// Content says when the ads start: with the session, or by this action at a moment when the player may be asked for his
// age.
class InitialiseVideoAdsActionRunner final : public BaseActionRunner<config::InitialiseVideoAdsAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Inject<VideoAdController> videoAdController;
  Inject<LumaroVideoAdController> lumaroVideoAdController;
};

struct InitialiseVideoAdsWithoutConsentEvent {
  Callback<> OnComplete;
};

// At the start of every session: tells the ads who plays, and starts them if content wants that now.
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
