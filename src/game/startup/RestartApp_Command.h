#pragma once
#include "core/injection/SignalCommand.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/app/lifecycle/SceneEvents.h"

namespace lumaro {

class AppPauseResumeRestartDetection;
class AppStateMonitor;
class FontFallbackHandler;
class GameCanvas;
class InteractionLocker;
class LoadingScreenController;
class LoadingScreenLiveOpsController;
class LocalisationSystem;
class MusicPlayer;
class SessionContext;
class SessionStartupCoroutineRunner;
class VantorSpriteAtlasController;

// Ends the session and starts a new one. The app and its services continue.
class RestartApp_Command final : public SignalCommand<RestartEvent> {
 public:
  void Execute(const RestartEvent& event) override;

 private:
  void StopSession();  // does nothing for parts that do not exist
  void StopSceneContext();
  Task<> StartupOnNextFrame(Ref<SessionContext> ending);

  Inject<SessionStartupCoroutineRunner> sessionStartupCoroutineRunner;
  Inject<MusicPlayer> musicPlayer;
  Inject<VantorSpriteAtlasController> spriteAtlases;
  Inject<AppPauseResumeRestartDetection> pauseDetection;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<LocalisationSystem> localisationSystem;
  Inject<FontFallbackHandler> fontFallbackHandler;
  Inject<LoadingScreenLiveOpsController> liveOpsLoadingScreens;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<GameCanvas> gameCanvas;
  Inject<InteractionLocker> interactionLocker;
  Inject<Signal<StartupSession_Event>> startupSession;
};

class RestartForThirdPartyLoginChange_Command final : public SignalCommand<RestartForThirdPartyLoginChange_Event> {
 public:
  void Execute(const RestartForThirdPartyLoginChange_Event&) override;

 private:
  Inject<LoadingScreenController> loadingScreenController;
  Inject<Signal<RestartEvent>> restart;
};

}  // namespace lumaro
