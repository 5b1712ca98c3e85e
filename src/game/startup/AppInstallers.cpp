#include "game/startup/AppInstallers.h"

#include "core/injection/SignalCommand.h"
#include "core/time/GameClock.h"
#include "engine/app/Application.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/app/device/DeviceProfile.h"
#include "game/app/device/NetworkMonitor.h"
#include "game/app/lifecycle/AppLowMemoryDetection.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/app/lifecycle/VantorAppTime.h"
#include "game/app/logging/GameLogging.h"
#include "game/assets/BindAssetServices.h"
#include "game/assets/GameDrovikAssetLoader.h"
#include "game/audio/AudioBankLoader.h"
#include "game/audio/AudioExtensions.h"
#include "game/config/Config.h"
#include "game/frontend/events/BindEvents.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/frontend/results/nextsong/PlayNextSongModel.h"
#include "game/frontend/rewards/BindRewards.h"
#include "game/frontend/shop/BindShop.h"
#include "game/frontend/shuffle/ShufflePlayController.h"
#include "game/frontend/social/SocialInstaller.h"
#include "game/frontend/tutorials/BindTutorials.h"
#include "game/graphics/Scaling.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/beatmap/BeatmapInstanceSetupCreator.h"
#include "game/rhythmgame/calibration/ManualCalibrationRestartSongEvent.h"
#include "game/rhythmgame/haptics/HapticFeedback.h"
#include "game/rhythmgame/input/GameInputLogger.h"
#include "game/rhythmgame/input/InputController.h"
#include "game/rhythmgame/input/InputControllerFactory.h"
#include "game/rhythmgame/input/iInputControllerImplementation.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/music/PlaybackSpeed.h"
#include "game/rhythmgame/soundscape/BindSoundscape.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/ads/BindAds.h"
#include "game/services/analytics/BindAnalytics.h"
#include "game/services/attribution/BindAttribution.h"
#include "game/services/clients/BindRuleClients.h"
#include "game/services/errors/AppCrashDetection.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/services/payments/session/BindPayments.h"
#include "game/services/social/BindSocial.h"
#include "game/services/social/ImageStorage.h"
#include "game/services/support/ContactCustomerSupport.h"
#include "game/startup/LocalSaves.h"
#include "game/startup/RestartApp_Command.h"
#include "game/startup/requirements/ClientRequirementsInstaller.h"
#include "game/startup/scenes/GotoMainMenu_Command.h"
#include "game/startup/scenes/GotoRhythmGame_Command.h"
#include "game/startup/session/BindLogicSignals.h"
#include "game/startup/session/ContinueWithSession_Command.h"
#include "game/startup/session/SessionContextScreens.h"
#include "game/startup/session/SessionStartupCoroutineRunner.h"
#include "game/startup/session/StartupSession_Command.h"
#include "game/text/FontFallbackHandler.h"
#include "game/text/LocalisedFonts.h"
#include "game/text/RequirementLangSystem.h"
#include "game/text/SwayText.h"
#include "game/ui/BindWidgets.h"
#include "game/ui/blur/UIBlurrer.h"
#include "game/ui/blur/VantorBlurSetup.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/input/AndroidBackButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/FastLoadingTransitions.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenLiveOpsController.h"
#include "game/ui/popups/PopupListener.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/time/UITimers.h"
#include "model/assets.h"
#include "model/beatmapsconfig.h"
#include "model/noxaudio.h"
#include "model/songconfig.h"

namespace lumaro {

void BootstrapInstaller::InstallTo(DiEngineContainer& container) {
  container.Bind<EventBus>().And<IEventBus>();
  AsNewChildGameObject(container.Bind<GameDrovikAssetLoader>()).And<DrovikAssetLoader>();
  container.Bind<EngineFactory>();
  container.Bind<AudioBankLoader>();
  container.Bind<AudioExtensions>();
  BindBootstrapSoundscape(container);
  container.Bind<EnginePlayerPrefsStorage>().And<IPrefsStorage>();
  container.Bind<GameLogging>();
  container.Bind<ApplicationRunningState>();
  BindBootstrapAttribution(container);
  BindBootstrapAssetServices(container);
  container.Bind<Signal<LocalisationChangedEvent>>();
  container.Bind<FontFallbackHandler>();
  container.Bind<LocalisedFonts>();
  container.Bind<VantorAppTime>();
  container.Bind<LoadingScreenLiveOpsController>();
}

void AppInstaller::InstallTo(DiEngineContainer& container) {
  container.Bind<GameClock>().And<IGameClock>().And<IClock>();
  container.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  container.Bind<LocalSaves>();
  BindAppAnalytics(container);
  container.Bind<Signal<PauseResumeOrRestartEvent>>();
  container.Bind<AppPauseResumeRestartDetection>();
  container.Bind<SessionStartupCoroutineRunner>();
  BindCommand<Signal<StartupSession_Event>, StartupSession_Command>(container);
  BindCommand<Signal<RestartEvent>, RestartApp_Command>(container);
  BindCommand<Signal<RestartForThirdPartyLoginChange_Event>, RestartForThirdPartyLoginChange_Command>(container);
  container.Bind<EngineFactory>();
  container.Bind<Signal<ShowPopupWithButtonsEvent>>();
  container.Bind<PopupListenerAppContext>();
  container.Bind<ErrorHandling>();
  container.Bind<Signal<Performance_AppStateChangedEvent>>();
  container.Bind<Signal<TrackAppViewSessionEvent>>();
  container.Bind<AppStateMonitor>();
  container.Bind<MainMenuScenePreloader>();

  container.Bind<LocalisationSystem>();
  container.Bind<AppLowMemoryDetection>();
  container.Bind<NetworkMonitor>();
  container.Bind<AudioInfoDataProvider>();
  container.Bind<DeviceProfile>();
  container.Bind<AppContextFeatureFlags>();
  container.Bind<AppCrashDetection>();
  container.Bind<VantorFeatureScaling>();
  container.Bind<ScalingConfigHandle>().FromInstance(Config::Handles().ScalingConfigHandle);
  container.Bind<Scaling>();
  container.Bind<HapticFeedback>();
  container.Bind<VantorBlurSetup>();
  AsNewChildGameObject(container.Bind<UIBlurrer>());
  container.Bind<ScreenManager>();
  container.Bind<InteractionLocker>();
  container.Bind<FastLoadingTransitions>();
  container.Bind<UITimers>();
  container.Bind<Signal<MainScreenEvent>>();
  container.Bind<Signal<UIButtonClickedEvent>>();
  container.Bind<AndroidBackButton>().And<IBackButton>();
  BindAppAssetServices(container);
  container.Bind<ImageStorage>().FromInstanceInjected(New<ImageStorage>(Application::PersistentDataPath() + "/Images"));

  container.Bind<PlaybackSpeed>();
  container.Bind<Signal<MusicStarted>>();
  container.Bind<MusicPlayer>();
  container.Bind<MusicPlayerPlaybackTime>();
  container.Bind<BeatmapPlayer>();
  BindAppSoundscape(container);
  container.Bind<BeatmapInstance>();
}

void SessionInstaller::InstallTo(DiEngineContainer& container) {
  container.Bind<DiEngineBehaviour>().And<IDiUpdater>().And<IDiLateUpdater>();
  container.Bind<EngineFactory>();
  Config& configs = Config::Handles();
  container.Bind<noxaudio::AudioConfig>().FromInstance(Ptr(&configs.AudioConfigHandle->Data()));
  container.Bind<assets::AssetsConfig>().FromInstance(Ptr(&configs.AssetsConfigHandle->Data()));
  container.Bind<beatmapsconfig::BeatmapsConfig>().FromInstance(Ptr(&configs.BeatmapsConfigHandle->Data()));
  BindSessionAssetServices(container);
  BindSessionAnalytics(container);
  BindSessionAds(container);
  BindSessionSoundscape(container);
  BindRuleClients(container);
  BindSessionRewards(container);
  BindSessionEvents(container);
  BindShufflePlay(container);
  BindSessionWidgets(container);
  BindSocialServices(container);
  BindSessionSocialScreens(container);
  // never told: the session does not sleep, but pictures on its dialogs listen
  container.Bind<Signal<ContextEnabledEvent>>();
  container.Bind<Signal<ContextDisabledEvent>>();
  container.Bind<PopupListenerSessionContext>();
  container.Bind<ContextHolder>();
  container.Bind<LoadingScreenControllerSessionContext>();
  container.Bind<BeatmapInstanceSetupCreator>();
  container.Bind<AudioInfoForRules>();
  container.Bind<Signal<ManualCalibrationRestartSongEvent>>();
  container.Bind<GameInputLogger>();
  container.Bind<iInputControllerImplementation>().FromMethodInjected([](DiContainer& from) {
    return from.Create<InputControllerFactory>()->Create();
  });
  container.Bind<InputController>();
  container.Bind<PlayNextSongModel>();
  container.Bind<SessionContextScreens>();
  container.Bind<Signal<SessionFinished_Event>>();
  logic::BindLogicSignals(container);
  container.Bind<ActionsSystem>();
  container.Bind<ClientRequirementsInstaller>();
  BindTutorials(container);
  BindPayments(container);
  BindBuying(container);
  BindSessionAttribution(container);
  container.Bind<ContactCustomerSupport>();
  container.Bind<RequirementLangSystem>();
  container.Bind<Signal<ExitingGameEvent>>();
  BindCommand<Signal<ContinueWithSession_Event>, ContinueWithSession_Command>(container);
  BindCommand<Signal<GotoMainMenu_Event>, GotoMainMenu_Command>(container);
  BindCommand<Signal<GotoRhythmGame_Event>, GotoRhythmGame_Command>(container);
}

}  // namespace lumaro
