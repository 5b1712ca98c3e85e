#pragma once
#include "game/startup/scenes/ChangeGameSceneContextCommand.h"
#include "game/startup/scenes/SceneEvents.h"
#include "logic/Systems.h"

namespace lumaro {

class AppStateMonitor;
class GameAssetPreloader;
class IMusicEQController;
class NoxAudio;
class VantorAudioState;
class VantorFeatureScaling;
struct FtueTriggerEvent;
struct Performance_AppStateChangedEvent;

// Enters the front end: made at the first time in a session, and shown again after every song.
class GotoMainMenu_Command final : public ChangeGameSceneContextCommand<GotoMainMenu_Event> {
 public:
  void Execute(const GotoMainMenu_Event& event) override { coroutineRunner->StartCoroutine(Go(event)); }

 private:
  Task<> Go(GotoMainMenu_Event event);
  Task<> CreateFrontend();
  Task<> ShowFrontendAgain();

  Inject<EventBus> eventBus;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<NoxAudio> noxAudio;
  Inject<VantorFeatureScaling> featureScaling;
  Inject<VantorAudioState> audioState;
  Inject<IMusicEQController> musicEQController;
  Inject<GameAssetPreloader> gameAssetPreloader;
  Inject<Signal<Performance_AppStateChangedEvent>> stateChanged;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger{optional};
  Inject<logic::FrontendStateData> frontendStateData;
};

}  // namespace lumaro
