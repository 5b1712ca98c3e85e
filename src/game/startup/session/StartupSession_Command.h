#pragma once
#include "core/injection/SignalCommand.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/startup/session/VexorEventsDispatcher.h"
#include "logic/Systems.h"
#include "model/vantor.commands/session.fwd.h"
#include "net/hub/GameClock.h"

namespace lumaro {

class AnalyticContext;
class AppsFlyerEventListener;
class DeviceProfile;
class DeviceSettings;
class ErrorHandling;
class GameCanvas;
class HapticFeedback;
class IABTestPicker;
class LoadingScreenController;
class LocalSaves;
class LocalisationSystem;
class MainMenuScenePreloader;
class NoxAudio;
class Scaling;
class SessionLogin;
class SessionStartupCoroutineRunner;
struct Performance_AppStateChangedEvent;

// Starts a session: logs in, loads the player's profile, and creates the session's context.
class StartupSession_Command final : public SignalCommand<StartupSession_Event> {
 public:
  void Execute(const StartupSession_Event& event) override;

 private:
  Task<> StartGame();
  void ChooseHapticFeedback();
  void ChooseHitSounds();
  Task<> AddAnalytics(Ptr<vantor::commands::StartVexorSessionRequest> request);
  void OpenLocalSave();
  void StartVexor(const Ptr<vantor::commands::StartVexorSessionRequest>& request);
  void StartSessionContext();
  Ptr<vantor::commands::StartVexorSessionRequest> LoginRequest() const;

  Inject<SessionStartupCoroutineRunner> sessionStartupCoroutineRunner;
  Inject<DiContainer> appContainer;
  Inject<ErrorHandling> errors;
  Inject<LocalSaves> localSaves;
  Inject<DeviceProfile> deviceProfile;
  Inject<DeviceSettings> deviceSettings;
  Inject<HapticFeedback> hapticFeedback;
  Inject<IABTestPicker> abTestPicker{optional};  // null without --developer
  Inject<IGameClock> gameClock;
  Inject<LoadingScreenController> loadingScreenController;
  Inject<GameCanvas> gameCanvas;
  Inject<LocalisationSystem> localisationSystem;
  Inject<MainMenuScenePreloader> mainMenuScenePreloader;
  Inject<NoxAudio> noxAudio;
  Inject<Scaling> scaling;
  Inject<Signal<Performance_AppStateChangedEvent>> stateChanged;
  Inject<AnalyticContext> analyticContext;
  Inject<AppsFlyerEventListener> appsFlyerEventListener;

  Ref<SessionLogin> login;
  Ref<VexorEventsDispatcher> dispatcher;
  Ref<logic::VexorLegacyClient> client;
};

}  // namespace lumaro
