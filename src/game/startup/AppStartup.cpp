#include "game/startup/AppStartup.h"

#include "art/SongArt.h"
#include "engine/app/Application.h"
#include "engine/assets/TextAsset.h"
#include "engine/ui/EventSystem.h"
#include "game/app/contexts/AppContext.h"
#include "game/app/contexts/BootstrapContext.h"
#include "game/app/logging/GameLogging.h"
#include "game/rhythmgame/music/AudioBankLoader.h"
#include "game/rhythmgame/music/NoxAudio.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/rhythmgame/visuals/templates/SongTemplates.h"
#include "game/services/AppPauseResumeRestartDetection.h"
#include "game/services/DeviceSettings.h"
#include "game/startup/AppConfig.h"
#include "game/startup/Config.h"
#include "game/startup/scenes/SceneEvents.h"
#include "game/text/SwayLang.h"
#include "game/ui/EngineFactory.h"
#include "game/ui/canvas/GameCanvas.h"
#include "game/ui/loading/DefaultLoadingScreenProvider.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "model/noxaudio.h"

namespace lumaro {

void AppStartup::OnCreated() {
  if (AppLifeCycleSetup* setup = sceneData.AppLifeCycleSetup.get()) {
    KeepAcrossSceneLoads(*setup->Owner());  // each session asks it again
    AppLifeCycleSetup::SetResourceInstance(setup);
  }
  BootstrapContext::Instance().Container()->Create<StartupApp_Command>()->Execute(sceneData);
}

void StartupApp_Command::Execute(const StartupSceneData& data) {
  startupData = data;
  coroutineRunner->StartCoroutine(StartupAppCoroutine());
}

Task<> StartupApp_Command::StartupAppCoroutine() {
  Application::SetTargetFrameRate(60);
  DiContainer& container = *bootstrapContainer;
  container.Resolve<GameLogging>()->Initialise();
  ProvideSongArt();
  ProvideSongTemplates();
  Config& configs = Config::Handles();
  container.Bind<VantorLangConfigHandle>().FromInstance(configs.LangConfigHandle);
  container.Bind<GameConfigHandle>().FromInstance(configs.GameConfigHandle).And<ConfigHandle<config::GameConfig>>();
  container.Bind<SongConfigHandle>().FromInstance(configs.SongConfigHandle);
  container.Bind<AudioConfigHandle>().FromInstance(configs.AudioConfigHandle).And<ConfigHandle<noxaudio::AudioConfig>>();
  container.Bind<DeviceSettings>().FromInstance(New<DeviceSettings>(prefsStorage.get()));

  Ref<NoxAudio> audio = startupData.NoxAudio;
  audio->Placement()->SetParent(BootstrapContext::Instance().Placement());
  container.Inject(*audio);
  Completion<> audioReady;
  audio->Setup(startupData.InitAudioBank.get(), {this, [audioReady]() mutable { audioReady.Set(); }});
  co_await audioReady;
  container.Bind<NoxAudio>().FromInstance(audio);

  configs.LangConfigHandle->ApplyConfigToLang();
  co_await LoadUi();
  auto* banks = container.Resolve<AudioBankLoader>();
  const noxaudio::Settings& sounds = *Config::AudioConfig().Settings;
  for (const std::string& bank : {sounds.GameLogoBankAsset, sounds.PersistentBankAsset})
    if (!bank.empty()) co_await banks->LoadBankCoroutine(Config::AssetConfig().GetAssetById(bank), {});
  Logger::Log(Concat("Welcome to Vantor ", AppConfig::APP_VERSION));

  container.Resolve<VantorAudioState>()->LoadingTitleBegin();
  auto* loading = container.Resolve<LoadingScreenController>();
  co_await loading->ShowCoroutine(LoadingScreenType::LoadingTitle);
  loading->SetProgress(0);
  LoadAppContextAndStartSession();
}

// The canvas and what turns touches into events, both templates named by the audio configuration: it is there first.
Task<> StartupApp_Command::LoadUi() {
  DiContainer& container = *bootstrapContainer;
  auto* factory = container.Resolve<EngineFactory>();
  const assets::AssetsConfig& assets = Config::AssetConfig();
  Ref<Transform> context = BootstrapContext::Instance().Placement();
  Ref<EventSystem> eventSystem = co_await factory->Load<EventSystem>(assets.GetAssetById(Config::AudioConfig().EventSystem));
  container.Bind<EventSystem>().FromInstance(factory->InstantiateFromPrefab(eventSystem, context));
  Ref<GameCanvas> canvas = co_await factory->Load<GameCanvas>(assets.GetAssetById(Config::AudioConfig().GameCanvas));
  GameCanvas* gameCanvas = factory->InstantiateFromPrefab(canvas, context);
  container.Bind<GameCanvas>().FromInstance(gameCanvas);
  factory->SetGameCanvas(gameCanvas);
  container.Bind<LoadingScreenController>().FromInstance(container.Create<LoadingScreenController>());
  container.Resolve<LoadingScreenController>()->AddLoadingScreenProvider(container.Create<DefaultLoadingScreenProvider>());
}

void StartupApp_Command::LoadAppContextAndStartSession() {
  DiContainer& app = *AppContext::Instance().Container();
  app.Resolve<AppPauseResumeRestartDetection>()->StartUpSequenceComplete = true;
  app.Resolve<Signal<StartupSession_Event>>()->Dispatch({});
}

}  // namespace lumaro
