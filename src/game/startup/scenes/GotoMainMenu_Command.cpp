#include "game/startup/scenes/GotoMainMenu_Command.h"

#include "engine/render/SpareMemory.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/device/AppContextFeatureFlags.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/app/performance/GameBenchRecorder.h"
#include "game/assets/streaming/GameAssetPreloader.h"
#include "game/assets/templates/TemplateCopies.h"
#include "game/audio/AudioBankLoader.h"
#include "game/audio/NoxAudio.h"
#include "game/config/AppConfig.h"
#include "game/config/Config.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/mainmenu/FrontendState.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/gifts/GameDeepLinkHandler.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "game/services/news/LiveopsNewsController.h"
#include "game/startup/FrontendInstaller.h"
#include "game/startup/scenes/AuthoringSteps.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ContextScreens.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/assets.h"
#include "model/config/ads.h"
#include "model/config/gameplay.h"
#include "model/noxaudio.h"

namespace lumaro {

static constexpr const char* kMainMenuLock = "FrontendState Initialise";

Task<> GotoMainMenu_Command::Go(GotoMainMenu_Event event) {
  const FtueTriggerEvent before(FtueTriggerEventType::OnBeforeGotoMainMenu, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(before);
  if (before.ResultOutput->ShouldCancelNormalFlow) co_return;
  co_await before.ResultOutput->ActionCoroutine();

  backButton->Clean();
  exitingGame->Dispatch({});
  stateChanged->Dispatch({Performance_AppStateChangedEvent::Stage::LoadingIntoMainMenu});
  const bool comesFromStartup = appStateMonitor->AppState() == AppStateType::Startup;
  appStateMonitor->StartingFrontend();
  audioState->FrontendLoading();
  noxAudio->EnsureAudioIsNotMuted();
  audioInfo->Refresh();
  if (!loadingScreenController->Showing()) {
    audioState->AppLoadingBegin();
    co_await loadingScreenController->ShowCoroutine(
        LoadingScreenType::Default, LoadingScreenDataProvider::CreateForBeatmap(frontendStateData->SelectedBeatmap()));
  }
  loadingScreenController->SetProgress(0.05f);
  videoAds->LoadingIntoScene();
  InteractionLock lock(*eventBus, kMainMenuLock);
  musicKitStatus->RefreshStatus();

  ReduceFrameRate();
  CleanupGameScene();
  musicEQController->SetEQShouldBeActive(true);
  loadingScreenController->SetProgress(0.7f);
  if (contextHolder->FrontendContext()) {
    co_await ShowFrontendAgain();
  } else {
    co_await CreateFrontend();
    gameBenchRecorder->MarkLaunchComplete();
  }
  GiveBackSpareMemory();
  Ref<DiSceneContext> frontend = contextHolder->FrontendContext();
  *DiSceneContext::Current = frontend;

  DiContainer& container = *frontend->Container();
  container.Resolve<MainMenuModel>()->ComeFromRhythmGame = event.ComingFromSong;
  ChooseSong(*container.Resolve<PlaySongScreenModel>());
  co_await screenManager->EnsureAllScreensLoaded();
  co_await loadingScreenController->WaitForLoadingScreenLoadComplete();
  co_await StartMenu(frontend, event);
  loadingScreenController->SetProgress(0.95f);
  container.Resolve<LiveopsNewsController>()->RefreshNews();
  co_await WaitForShop();

  audioState->LoadingEnd();
  audioState->AppFrontendBegin();
  loadingScreenController->SetProgress(1);
  RevertFrameRate();
  featureScaling->SetMenuFrameRates();
  lock.End();
  if (!comesFromStartup) UnloadTitleSound();
  co_await NextFrame();
  if (gameConfig->VideoAdsSettings && gameConfig->VideoAdsSettings->forceEarlyConsent)
    Logger::LogCh("VideoAds", "Force early ATT consent");
  co_await loadingScreenController->HideCoroutine();
  stateChanged->Dispatch({Performance_AppStateChangedEvent::Stage::LoadedIntoMainMenu});
  deepLinkHandler->ProcessDeepLinks();
  Logger::InfoCh(
      "Analytics", Concat("LoadedIntoMainMenu after ", FrameClock::Current().RealtimeSinceStartup(), " seconds"));
}

Task<> GotoMainMenu_Command::StartMenu(Ref<DiSceneContext> frontend, GotoMainMenu_Event event) {
  using enum AppConfig::AppStartupType;
  switch (AppConfig::AppStartup()) {
    case Performance: break;
    case AutoPlay:
      if (AppConfig::DEBUG()) co_await ActivateNormalFlow(frontend, event);  // a developer tool plays the game
      else if (event.IsSessionStartEvent) StartAutoPlay();
      break;
    case SongList:
    case Beatmapping: co_await ActivateSongSelectFlow(frontend); break;
    case Default:
    case MostlyOffline:
    case Marketing: co_await ActivateNormalFlow(frontend, event);
  }
}

Task<> GotoMainMenu_Command::ActivateSongSelectFlow(Ref<DiSceneContext> frontend) {
  if (auto* songList = frontend->Container()->Resolve<IBeatmapSongList>()) co_await songList->Show();
}

Task<> GotoMainMenu_Command::WaitForShop() {
  constexpr double kPatience = 5;  // seconds
  const Ref<ShopScreen> shop = co_await screenManager->GetScreen<ShopScreen>();
  const double start = FrameClock::Current().RealtimeSinceStartup();
  while (shop && !shop->IsFinishedInitialising()) {
    if (FrameClock::Current().RealtimeSinceStartup() - start >= kPatience) {
      Logger::WarnCh("Startup", "Timeout during loading menu when waiting for shop to finish initialising");
      co_return;
    }
    co_await NextFrame();
  }
}

void GotoMainMenu_Command::StartAutoPlay() {
  constexpr int PerformanceRunnerInFullRelease = 2902;
  Logger::ErrorCh("Performance", PerformanceRunnerInFullRelease, "Trying to run performance build in full release");
}

// Selects the song that the profile has selected. If that song was only lent for a tutorial, selects another one.
void GotoMainMenu_Command::ChooseSong(PlaySongScreenModel& model) {
  config::BeatmapTemplate* selected = frontendStateData->SelectedBeatmap();
  if (selected && selected != model.CurrentBeatmapTemplate().get())
    model.SetSong(selected, model.SongSelectSourceType());

  if (!appFeatureFlags->ForceFTUETempSongToNeverBeSelectedInFrontend()) return;
  auto isLent = [](const vantor::model::BeatmapTO& song) {
    return song.RewardedSource == config::BeatmapRewardSource::FTUETempSong;
  };
  if (!model.CurrentBeatmapTO() || !isLent(*model.CurrentBeatmapTO())) return;
  Logger::LogCh("Ftue", "Going to frontend with FTUETempSong selected - switch out");
  for (const vantor::model::BeatmapTO& song : userBeatmaps->Songs()) {
    if (!song.template_() || isLent(song)) continue;
    Logger::LogCh("Ftue", "Switching selected song to " + song.template_()->idLabel);
    return model.SetSong(song.template_(), model.SongSelectSourceType());
  }
}

// Returns to the events, unless the home screen has to show a new venue.
Task<> GotoMainMenu_Command::ActivateNormalFlow(Ref<DiSceneContext> frontend, GotoMainMenu_Event event) {
  const bool toEvents =
      event.StartingState == MainMenuState::Events &&
      userTransactions->GetUnseenSteps<logic::VenueUnlockedTransactionStep>().empty();
  DiContainer& container = *frontend->Container();
  // The home screen presents what the song gave. The events tab would present it again the next time it opens.
  if (!toEvents) container.Resolve<LiveOpsEventsFrontEnd>()->ClearLastStartedRhythmGame();
  gameAssetPreloader->RefreshPreloadingIfNeverStarted();
  container.Resolve<FrontendState>()->ShowTabBar(
      /*visible=*/toEvents, toEvents ? MainMenuModel::Tab::Events : MainMenuModel::Tab::Main);
  co_await container.Resolve<FrontendState>()->SwitchToFlowCoroutine(
      toEvents ? FrontendState::FlowType::Events : FrontendState::FlowType::Main);
  ftueStateInvalidated->Dispatch({});
}

void GotoMainMenu_Command::UnloadTitleSound() {
  const EngineAsset* bank = Config::AudioConfig().Settings->GameLogoBankAsset();
  if (bank && audioBankLoader->IsBankLoaded(bank)) audioBankLoader->UnloadBank(bank);
}

Task<> GotoMainMenu_Command::CreateFrontend() {
  co_await NextFrame();
  const auto templates = engineFactory->Instantiate<AssetPreloader>();
  co_await templates->LoadAsset<SceneObject>(
      assetLoader.get(), gameConfig->GameplayAssets->RhythmGameMaterialProvider());
  co_await mainMenuScenePreloader->LoadScene(
      {this, [this, templates](PrefabsScene* scene) {
         loadingScreenController->SetProgress(0.8f);
         auto bindScene = New<DiInstallerCallback>(
             Callback<DiEngineContainer&>(this, [this, scene, templates](DiEngineContainer& container) {
               container.Bind<PrefabsScene>().FromInstance(scene);
               BindTrackMaterials(container, *scene, templates);
             }));
         GameSceneContext& context = GameSceneContext::Create("FrontEnd", {bindScene, New<FrontendInstaller>()});
         contextHolder->SetFrontendContext(&context);
         KeepAcrossSceneLoads(*context.Owner());
         // Kept with the context, because some of its screens are only created after a song.
         scene->Placement()->SetParent(context.Placement());
       }});
}

// The menus can show parts of a song's track. If the materials could not be loaded, none are bound.
void GotoMainMenu_Command::BindTrackMaterials(
    DiContainer& frontend, const PrefabsScene& scene, const Ref<AssetPreloader>& templates) {
  assets::EngineAsset* asset = gameConfig->GameplayAssets->RhythmGameMaterialProvider();
  if (!templates->GetAsset<SceneObject>(asset)) return;
  const auto copies = New<TemplateCopies>(*assetLoader, templates);
  copies->Bind<RhythmGameMaterialProvider>(frontend, asset, scene.Placement());
  frontend.Bind<TemplateCopies>().FromInstanceInjected(copies);
}

Task<> GotoMainMenu_Command::ShowFrontendAgain() {
  co_await LoadBlankScene();
  DiSceneContext& frontend = *contextHolder->FrontendContext();
  frontend.Owner()->SetActive(true);
  frontend.Container()->Resolve<Signal<ContextEnabledEvent>>()->Dispatch({});
  frontend.Container()->Resolve<ContextScreens>()->InitialiseScreensAgain();
}

}  // namespace lumaro
