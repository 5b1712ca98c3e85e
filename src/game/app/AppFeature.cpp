/*
 * Fills one container for each level of the game: bootstrap, app, session, and then frontend or
 * song. A lookup that finds nothing in a container goes on to its parent, and a binding in a
 * nearer container hides one further up. So the level at which a service is bound decides both who
 * can reach it and how long it lives. RegisterTypes is separate from the bindings: it makes
 * classes known to templates and must run before a template that names them is read.
 */
#include "game/app/AppFeature.h"

#include "core/time/Clock.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/app/AppContextUtils.h"
#include "game/app/IDiUpdater.h"
#include "game/app/SwayURLHandler.h"
#include "game/app/contexts/AppLifeCycleSetup.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/device/ATTStatus.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/app/device/DeviceProfile.h"
#include "game/app/device/NetworkMonitor.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/lifecycle/AppLowMemoryDetection.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/lifecycle/AppPreviousSessionData.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/app/lifecycle/VantorAppTime.h"
#include "game/app/logging/GameLogging.h"
#include "game/app/performance/BasicFpsRecorder.h"
#include "game/app/performance/CpuFrequencyReader.h"
#include "game/app/performance/GameBenchRecorder.h"
#include "game/app/performance/PerfGameData.h"
#include "game/app/performance/PerformanceMonitor.h"
#include "game/app/pooling/PooledParticle.h"
#include "game/app/pooling/PoolingSettings.h"
#include "net/hub/GameClock.h"

namespace lumaro {

void AppFeature::BindBootstrap(DiContainer& bootstrap) {
  // And adds a further name for the same instance, so users of EventBus and of IEventBus share one
  // bus.
  bootstrap.Bind<EventBus>().And<IEventBus>();
  bootstrap.Bind<EnginePlayerPrefsStorage>().And<IPrefsStorage>();
  bootstrap.Bind<GameLogging>();
  bootstrap.Bind<ApplicationRunningState>();
  bootstrap.Bind<VantorAppTime>();
}

void AppFeature::BindApp(DiContainer& app) {
  app.Bind<GameClock>().And<IGameClock>().And<IClock>();
  // This clock is not a service of its own but the server clock inside GameClock. The method
  // therefore resolves the GameClock bound above and returns a reference into it, so both show the
  // same time.
  app.Bind<ISynchronizedClock>().FromMethod(
      {&app,
       [](DiContainer& container) { return Ref<ISynchronizedClock>(&container.Resolve<GameClock>()->ServerClock()); }});
  // Each of the four levels from the app down binds its own updater. It is a component on the
  // object of its context, so the services registered with it get no more calls once that context
  // is destroyed.
  app.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  app.Bind<Signal<PauseResumeOrRestartEvent>>();
  app.Bind<AppPauseResumeRestartDetection>();
  app.Bind<Signal<Performance_AppStateChangedEvent>>();
  app.Bind<AppStateMonitor>();
  app.Bind<AppPreviousSessionData>();
  app.Bind<AppContextUtils>();
  app.Bind<SwayURLHandler>();
  app.Bind<AppLowMemoryDetection>();
  app.Bind<BasicFpsRecorder>();
  app.Bind<CpuFrequencyReader>();
  app.Bind<PerformanceMonitor>();
  app.Bind<PerfGameData>();
  app.Bind<GameBenchRecorder>();
  app.Bind<NetworkMonitor>();
  app.Bind<AudioInfoDataProvider>();
  app.Bind<DeviceProfile>();
  app.Bind<AppContextFeatureFlags>();
  app.Bind<ATTStatus>();
}

void AppFeature::BindSession(DiContainer& session) {
  // Bound a second time because the handler's reward claimer is an optional injection. The
  // instance of the app finds none and keeps null, while this one is injected from the session's
  // container.
  session.Bind<SwayURLHandler>();
  session.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  // Nothing dispatches these two signals, because a session is never disabled. But pictures on its dialogs inject them.
  session.Bind<Signal<ContextEnabledEvent>>();
  session.Bind<Signal<ContextDisabledEvent>>();
  session.Bind<AudioInfoForRules>();
  session.Bind<Signal<SessionFinished_Event>>();
  session.Bind<Signal<ExitingGameEvent>>();
}

void AppFeature::BindFrontend(DiContainer& frontend) {
  frontend.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  // These hide the two signals of the session, so that listeners in the frontend hear about the
  // frontend's own context. BindSong does the same for a song.
  frontend.Bind<Signal<ContextEnabledEvent>>();
  frontend.Bind<Signal<ContextDisabledEvent>>();
}

void AppFeature::BindSong(DiContainer& song) {
  song.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  song.Bind<Signal<ContextEnabledEvent>>();
  song.Bind<Signal<ContextDisabledEvent>>();
}

void AppFeature::RegisterTypes() {
  RegisterComponents<AppLifeCycleSetup, AutoSignalDetach, DiContext, DiSceneContext, GameSceneContext, PooledParticle,
                     PoolingSettings>();
  RegisterAssets<DiEngineInstaller, ParentDiContainerResource>();  // templates refer to these base classes
}

}  // namespace lumaro
