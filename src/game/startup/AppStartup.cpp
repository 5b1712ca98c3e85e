#include "game/startup/AppStartup.h"

#include <filesystem>

#include "art/SongArt.h"
#include "engine/app/Application.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/TextAsset.h"
#include "engine/loop/FramePace.h"
#include "engine/ui/EventSystem.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/BootstrapContext.h"
#include "game/app/device/NativeUtils.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/app/logging/GameLogging.h"
#include "game/app/performance/GameBenchRecorder.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/audio/AudioBankLoader.h"
#include "game/audio/NoxAudio.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/config/DeviceSettings.h"
#include "game/config/PrivacyNotice.h"
#include "game/frontend/mainmenu/MainMenuScenePreloader.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/startup/boot/CompanyLogoScreen.h"
#include "game/startup/boot/GDPRPrivacyScreen.h"
#include "game/text/FontFallbackHandler.h"
#include "game/text/LocalisedFonts.h"
#include "game/text/SwayLang.h"
#include "game/ui/input/PhysicalDragThreshold.h"
#include "game/ui/loading/ArtistLoadingScreenProvider.h"
#include "game/ui/loading/DefaultLoadingScreenProvider.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenLiveOpsController.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/liveopsloadingscreenconfig.h"
#include "model/noxaudio.h"

namespace lumaro {

static constexpr const char* CompanyLogoBankKey = "companyLogoBank";

void AppStartup::OnCreated() {
  if (AppLifeCycleSetup* setup = sceneData.AppLifeCycleSetup.get()) {
    KeepAcrossSceneLoads(*setup->Owner());  // kept, because each session asks it for an installer
    AppLifeCycleSetup::SetResourceInstance(setup);
  }
  BootstrapContext::Instance().Container()->Create<StartupApp_Command>()->Execute(sceneData);
}

// Ends the program. At this time there is no screen to show a message, and no session to restart.
static void GiveUp(std::exception_ptr reason) {
  *AppStartup::Failure = reason;
  Application::Quit();
}

void StartupApp_Command::Execute(const StartupSceneData& data) {
  startupData = data;
  coroutineRunner->StartCoroutine(StartupAppCoroutine(), &GiveUp);
}

Task<> StartupApp_Command::StartupAppCoroutine() {
  FramePace::Hurry();
  Application::SetTargetFrameRate(60);
  bootstrapContainer->Resolve<GameLogging>()->Initialise();
  AndroidPasswordLockFixer::FixIssue(/*errorCodeToUse=*/1853);
  // Resets an environment that a developer has chosen in an earlier run.
  AppEnvironment::SetCurrent(AppConfig::EndPointName());
  if (AppProfile::IsMarketingBuild()) {
    AppProfile::WipeOfflineSave(AppConfig::AppStartupType::Marketing);
    VorlaProvider::ClearVorla();
  }
  co_await PlayCompanyLogoWhileLoading();
  Logger::Info(Concat("Welcome to Vantor ", AppConfig::APP_VERSION));
  co_await ShowLoadingScreen();
  LoadAppContextAndStartSession();
}

// ---- While the logo is shown

Task<> StartupApp_Command::PlayCompanyLogoWhileLoading() {
  BindConfigs();
  co_await SetupAudio();
  if (startupData.CompanyLogoBank)
    audioBankLoader->LoadBankImmediately(CompanyLogoBankKey, startupData.CompanyLogoBank.get());
  co_await NextFrame();  // lets the other objects of the first scene start
  Ref<VantorAudioState> audioState = bootstrapContainer->Resolve<VantorAudioState>();
  startupData.LogoScreen->Owner()->SetActive(true);
  if (startupData.LogoScreen->HasPartnerAnim()) co_await startupData.LogoScreen->PlayPartnerAnim();
  const TaskHandle logo = coroutineRunner->StartCoroutine(startupData.LogoScreen->Play());
  audioState->CompanyLogoBegin();
  co_await LoadAsyncWhileLogoAnimation();
  co_await logo;
  audioState->CompanyLogoEnd();
  if (startupData.CompanyLogoBank) audioBankLoader->UnloadImmediatelyLoadedBank(CompanyLogoBankKey);
  startupData.LogoScreen->Owner()->SetActive(false);
}

// Binds only the handles. A database is read when it is first used.
void StartupApp_Command::BindConfigs() {
  DiContainer& container = *bootstrapContainer;
  Config& configs = Config::Handles();
  // Deletes databases that a server has sent in an earlier run. They and their bundles may contain songs that only this
  // server has.
  if (AppConfig::AppConnectivityTypeMakesAllAssetBundlesLocal(AppConfig::AppConnectivity()) &&
      std::filesystem::exists(configs.AssetPatchConfigHandle->GetCachePath()))
    for (const Ref<ConfigHandleBase>& handle : configs.AllConfigHandles) handle->DeleteCached();
  container.Bind<VantorLangConfigHandle>().FromInstance(configs.LangConfigHandle);
  container.Bind<GameConfigHandle>().FromInstance(configs.GameConfigHandle).And<ConfigHandle<config::GameConfig>>();
  container.Bind<SongConfigHandle>().FromInstance(configs.SongConfigHandle);
  container.Bind<AudioConfigHandle>()
      .FromInstance(configs.AudioConfigHandle)
      .And<ConfigHandle<noxaudio::AudioConfig>>();
  container.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(prefsStorage.get())).And<DeveloperSettings>();
}

Task<> StartupApp_Command::SetupAudio() {
  Ref<NoxAudio> audio = startupData.NoxAudio;
  audio->Placement()->SetParent(BootstrapContext::Instance().Placement());
  bootstrapContainer->Inject(*audio);
  Completion<> audioReady;
  audio->Setup(startupData.InitAudioBank.get(), {this, [audioReady]() mutable { audioReady.Set(); }});
  co_await audioReady;
  bootstrapContainer->Bind<NoxAudio>().FromInstance(audio);
}

// Does one expensive step in each frame.
Task<> StartupApp_Command::LoadAsyncWhileLogoAnimation() {
  co_await Wait(startupData.WaitSecsBeforeLoadingAtLogo);
  ProvideSongArt();
  co_await NextFrame();
  Config::Handles().LangConfigHandle->ApplyConfigToLang();
  co_await LoadUi();
  const Ptr<noxaudio::Settings> sounds = Config::AudioConfig().Settings;
  coroutineRunner->StartCoroutine(PreloadAssets(sounds->bootupPreloadAssets_id));
  co_await audioBankLoader->LoadBankCoroutine(sounds->GameLogoBankAsset(), {});
  co_await audioBankLoader->LoadBankCoroutine(sounds->PersistentBankAsset(), {});
  co_await bootstrapContainer->Resolve<LoadingScreenController>()->PreloadLoadingScreensForType(
      LoadingScreenType::LoadingTitle, nullptr);
}

Task<> StartupApp_Command::PreloadAssets(std::vector<std::string> assetIds) {
  for (const std::string& id : assetIds)
    if (Ptr<EngineAsset> asset = Config::AssetConfig().GetAssetById(id))
      co_await assetLoader->LoadAsyncCoroutine(asset, [](auto) {});
}

// Creates the canvas and the event system. The audio configuration names their templates, because it is loaded before
// all others.
Task<> StartupApp_Command::LoadUi() {
  DiContainer& container = *bootstrapContainer;
  Ref<Transform> context = BootstrapContext::Instance().Placement();
  Ref<EventSystem> eventSystem = co_await engineFactory->Load<EventSystem>(Config::AudioConfig().EventSystem());
  container.Bind<EventSystem>().FromInstance(engineFactory->InstantiateFromPrefab(eventSystem, context));
  Ref<GameCanvas> canvas = co_await engineFactory->Load<GameCanvas>(Config::AudioConfig().GameCanvas());
  GameCanvas* gameCanvas = engineFactory->InstantiateFromPrefab(canvas, context);
  container.Bind<GameCanvas>().FromInstance(gameCanvas);
  engineFactory->SetGameCanvas(gameCanvas);
  container.Bind<LoadingScreenController>().FromInstance(container.Create<LoadingScreenController>());
  container.Resolve<LoadingScreenController>()->AddLoadingScreenProvider(
      container.Create<DefaultLoadingScreenProvider>());
}

// ---- While the title is shown

Task<> StartupApp_Command::ShowLoadingScreen() {
  DiContainer& container = *bootstrapContainer;
  container.Resolve<VantorAudioState>()->LoadingTitleBegin();
  if (AppConfig::DEBUG() && Config::Handles().GameConfigHandle->HasData())
    Logger::Error(
        0,
        "Game config is loaded already... is the start up sequenced messed around? please don't load game config before company logo screen for performance reasons.");
  auto refreshPictures = [&container] {
    container.Resolve<LoadingScreenLiveOpsController>()->RefreshScreens(
        Config::Handles().LiveOpsLoadingScreenConfigHandle->Data());
  };
  const bool asksFirst = NeedToShowGdprPrivacyDialog();
  if (!asksFirst) refreshPictures();  // downloads nothing before the player has accepted the privacy notice

  Ref<LoadingScreenController> loading = container.Resolve<LoadingScreenController>();
  const TaskHandle shown = coroutineRunner->StartCoroutine(loading->ShowCoroutine(LoadingScreenType::LoadingTitle));
  if (const Ref<LoadingScreen>& title = loading->ActiveLoadingScreen()) {
    title->SetLoadingTipsVisibility(false, 0);
    if (asksFirst) title->SetVisibleState(LoadingScreenVisibleState::GDPR);
  }
  co_await container.Resolve<FontFallbackHandler>()->Initialise();
  co_await container.Resolve<LocalisedFonts>()->Initialise(Lang::Language());
  // Reads the menus' templates while the title appears. A new player begins with a song and does not need them yet.
  if (prefsStorage->HasKey(MainMenuScenePreloader::KEY_SEEN_MAIN_MENU))
    while (!shown.Done() && ObjectTemplate::ReadPart(MainMenuScenePreloader::SceneName)) co_await NextFrame();
  co_await shown;
  if (asksFirst) {
    FramePace::StopHurrying();
    co_await ShowGDPRPrivacyDialog(loading);
    refreshPictures();
  }
  loading->SetProgress(0);
  PhysicalDragThreshold::Apply(*container.Resolve<EventSystem>(), Config::GameConfig());
  if (loading->ActiveLoadingScreen()) loading->ActiveLoadingScreen()->SetLoadingTipsVisibility(true, 0.5f);
}

bool StartupApp_Command::NeedToShowGdprPrivacyDialog() const { return !PrivacyNotice::IsAccepted(*prefsStorage); }

// Opens the notice on the tutorial layer, because no other layer is above the title.
Task<> StartupApp_Command::ShowGDPRPrivacyDialog(Ref<LoadingScreenController> loading) {
  Ref<EngineFactory> factory = AppContext::Instance().Container()->Resolve<EngineFactory>();
  Completion<> accepted;
  factory->InstantiateUIScreen<GDPRPrivacyScreen>(
      Config::GameConfig().UIConfig->Screens->GDPRPrivacyScreen(), factory->TutorialLayer(),
      {this, [this, accepted](GDPRPrivacyScreen* notice) mutable {
         if (!notice) return accepted.Fail(std::make_exception_ptr(Error("The privacy notice cannot be loaded")));
         notice->Closed = {this, [accepted = accepted]() mutable { accepted.Set(); }};
         notice->Enter();
         AppContext::Instance().Container()->Resolve<GameBenchRecorder>()->MarkLaunchComplete();
       }});
  co_await accepted;
  PrivacyNotice::Accept(*prefsStorage);
  bootstrapContainer->Resolve<GameLogging>()->StartSending();
  if (loading->ActiveLoadingScreen())
    loading->ActiveLoadingScreen()->SetVisibleState(LoadingScreenVisibleState::Default);
}

void StartupApp_Command::LoadAppContextAndStartSession() {
  DiContainer& app = *AppContext::Instance().Container();
  app.Resolve<LoadingScreenController>()->AddLoadingScreenProvider(app.Create<ArtistLoadingScreenProvider>());
  app.Resolve<LoadingScreenController>()->AddLoadingScreenProvider(
      app.Create<DeluxeBeatmapArtistLoadingScreenProvider>());
  assetLoader->AssetBundleManager().Debug_DownloadsPaused =
      app.Resolve<DeviceSettings>()->DebugSettings_PauseAssetBundleDownloads.Value();
  app.Resolve<AppPauseResumeRestartDetection>()->StartUpSequenceComplete = true;
  app.Resolve<Signal<StartupSession_Event>>()->Dispatch({});
}

}  // namespace lumaro
