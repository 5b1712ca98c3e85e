#pragma once
#include "game/startup/scenes/ChangeGameSceneContextCommand.h"
#include "game/startup/scenes/SceneEvents.h"

namespace lumaro {

class AppStateMonitor;
class GameCanvas;
class NoxAudio;
class ScreenManager;
class VantorAudioState;
struct FtueTriggerEvent;
struct Performance_AppStateChangedEvent;

// Starts a song: behind a loading screen the front end goes to sleep, and everything that the song needs is made.
class GotoRhythmGame_Command final : public ChangeGameSceneContextCommand<GotoRhythmGame_Event> {
 public:
  void Execute(const GotoRhythmGame_Event& event) override { coroutineRunner->StartCoroutine(Go(event)); }

 private:
  Task<> Go(GotoRhythmGame_Event event);
  DiEngineContainer& CreateSongContext(const Ref<logic::GameSetup>& setup);
  Task<> PrepareNotes(Ref<DiContainer> song);

  Inject<EventBus> eventBus;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<GameCanvas> gameCanvas;
  Inject<NoxAudio> noxAudio;
  Inject<VantorAudioState> audioState;
  Inject<ScreenManager> screenManager;
  Inject<Signal<Performance_AppStateChangedEvent>> stateChanged;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger{optional};
};

}  // namespace lumaro
