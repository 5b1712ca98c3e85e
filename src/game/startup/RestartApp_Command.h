#pragma once
#include "core/injection/SignalCommand.h"
#include "game/startup/RestartEvent.h"
#include "game/startup/scenes/SceneEvents.h"

namespace lumaro {

class AppStateMonitor;
class MusicPlayer;
class SessionStartupCoroutineRunner;
class VantorSpriteAtlasController;

// Ends the session and starts a new one. The app and everything that it owns go on.
class RestartApp_Command final : public SignalCommand<RestartEvent> {
 public:
  void Execute(const RestartEvent& event) override;

 private:
  void StopSession();  // as much of it as there is
  void StopSceneContext();
  Task<> StartupOnNextFrame();

  Inject<SessionStartupCoroutineRunner> sessionStartupCoroutineRunner;
  Inject<MusicPlayer> musicPlayer;
  Inject<VantorSpriteAtlasController> spriteAtlases;
  Inject<AppStateMonitor> appStateMonitor;
};

}  // namespace lumaro
