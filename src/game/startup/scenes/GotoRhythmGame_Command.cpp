#include "game/startup/scenes/GotoRhythmGame_Command.h"

#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/render/SpareMemory.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/AppState.h"
#include "game/assets/images/TileIconFactory.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/assets/streaming/SongSelectDataDownloadScreen.h"
#include "game/assets/templates/AssetPreloader.h"
#include "game/audio/NoxAudio.h"
#include "game/config/AppConfig.h"
#include "game/frontend/mainmenu/FrontendState.h"
#include "game/frontend/results/nextsong/PlayNextSongModel.h"
#include "game/frontend/songinfo/LoadingScreenSongComponent.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/play/DuringGamePlay.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/HookCustomActions.h"
#include "game/rhythmgame/play/SongStart.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/rhythmgame/surroundings/SongRehearsal.h"
#include "game/rhythmgame/surroundings/TrackSideAccessory.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/startup/RhythmGameInstaller.h"
#include "game/startup/scenes/AuthoringSteps.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/layout/LayerLayout.h"
#include "game/ui/loading/LoadingScreenExtras.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "model/config/gameplay.h"

namespace lumaro {

static constexpr const char* kRhythmGameLock = "GoToRhythmGameCoroutine";
// Seconds without any progress of the download. A transfer without data fails after 10 seconds, and a second attempt
// follows.
static constexpr double kLongestStandstill = 20;
// The same while downloads are paused because the storage is full. Data on the device still loads.
static constexpr double kLongestWaitWithoutRoom = 2;

Task<> GotoRhythmGame_Command::Go(GotoRhythmGame_Event event) {
  const Ref<logic::GameSetup> setup = event.GameSetup;
  const FtueTriggerEvent before(FtueTriggerEventType::OnBeforeGotoRhythmGame, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(before);
  if (before.ResultOutput->ShouldCancelNormalFlow) co_return;
  co_await before.ResultOutput->ActionCoroutine();

  backButton->Clean();
  InteractionLock lock(*eventBus, kRhythmGameLock);
  appStateMonitor->StartingRhythmGame();
  noxAudio->EnsureAudioIsNotMuted();
  if (event.ShouldTriggerAudioStateLoading()) audioState->GameLoading(*setup);
  stateChanged->Dispatch({AppStage::LoadingIntoRhythmGame, setup->BeatMap, setup->PlayId});
  if (setup->RequiresTransition() && !loadingScreenController->Showing()) co_await ShowLoadingScreen(setup->BeatMap);
  co_await mainMenuScenePreloader->FinishLoading();
  loadingScreenController->SetProgress(0.05f);
  videoAds->LoadingIntoScene();
  ReduceFrameRate();
  musicEQController->SetEQShouldBeActive(featureScaling->AnyGameEqualizersActive());
  gameCanvas->SetCameraBGOpaque(false);

  if (Ref<DiSceneContext> frontend = contextHolder->FrontendContext(); frontend && frontend == *DiSceneContext::Current)
    co_await frontend->Container()->Resolve<FrontendState>()->CleanupFrontend();
  CleanupGameScene();
  co_await Resources::UnloadUnusedAssets();
  GlyphAtlas::Current().MakeRoom();  // otherwise it can be full in the middle of the song
  loadingScreenController->SetProgress(0.25f);
  co_await engineFactory->LoadSceneAsync(gameConfig->TopOfFunnelConfig->RhythmGameScene(), LoadSceneMode::Single);
  DiEngineContainer& song = *co_await CreateSongContext(setup);
  // With the start-up type Beatmapping, the notes come from the author's workstation.
  if (!AppProfile::IsBeatmappingStartupType() && !co_await BringSongData(&song, setup->BeatMap)) {
    RevertFrameRate();
    lock.End();
    co_return co_await ReturnWithoutSong();
  }
  if (auto* aspectRatio = song.Resolve<IBeatmappingAspectRatio>()) aspectRatio->Init();
  playNextSongModel->BeatmapPlayed(setup->BeatMap);
  loadingScreenController->SetProgress(0.65f);
  song.Resolve<PauseAssetBundleDownloadDuringGamePlay>()->Activate();
  loadingScreenController->SetProgress(0.7f);

  auto* start = song.Resolve<SongStart>();
  audioInfoDataProvider->Refresh();
  RunParallelTask(ApplyTrackSkin(&song));
  RunParallelTask(song.Resolve<TileIconFactory>()->PreLoadEventTileIcon());
  RunParallelTask(song.Resolve<RhythmGameHUD>()->Initialise());
  RunParallelTask(start->Load());
  RunParallelTask(screenManager->EnsureAllScreensLoaded());
  co_await WaitForParallelTasks();
  ObjectTemplate::UnloadCloned();  // all screens of the song exist now
  loadingScreenController->SetProgress(0.9f);
  co_await SetupLoadingScreen(&song, setup->BeatMap);
  start->SetUp(song.Create<TrackGeneratorFactory>()->GetTrackCreatorForBeatmap(setup->BeatMap.get()));
  co_await PrepareNotes(&song);
  loadingScreenController->SetProgress(0.95f);
  if (setup->RequiresTransition()) co_await song.Resolve<SongRehearsal>()->PreWarmShaders();
  AddEventOverlay(song, *setup);
  GiveBackSpareMemory();
  loadingScreenController->SetProgress(1);

  RevertFrameRate();
  featureScaling->SetRhythmGameFrameRates();
  song.Resolve<GameController>()->MinimumFrameTime = featureScaling->MinimumFrameTime();
  audioState->LoadingEnd();
  audioState->AppInGameBegin();
  const bool canBeSkipped = loadingScreenController->AllowEventSystemForLoadingScreen();
  if (canBeSkipped) lock.End();  // the player can close this loading screen with a tap
  co_await loadingScreenController->WaitForLoadingScreenLoadComplete();
  if (canBeSkipped) lock = InteractionLock(*eventBus, kRhythmGameLock);
  start->Begin();
  if (setup->RequiresTransition()) {
    co_await NextFrame();
    co_await loadingScreenController->HideCoroutine();
  }
  // This loading screen is only used before the first song.
  loadingScreenController->RemoveAndDestroyLoadingScreen(LoadingScreenType::IntroQuestionnaire);
  stateChanged->Dispatch({AppStage::LoadedIntoRhythmGame, setup->BeatMap, setup->PlayId});
}

Task<Ref<DiEngineContainer>> GotoRhythmGame_Command::CreateSongContext(Ref<logic::GameSetup> setup) {
  // The session destroys the templates if it ends before the song starts.
  const auto templates = engineFactory->Instantiate<AssetPreloader>();
  const auto skin = RhythmGameTrackSkinProvider::CalculateTrackSkin(*setup, userTrackSkins.get());
  for (assets::EngineAsset* asset : RhythmGameInstaller::Templates(*gameConfig, skin.get()))
    RunParallelTask(templates->LoadAsset<SceneObject>(assetLoader.get(), asset));
  co_await WaitForParallelTasks();

  const auto installer = New<RhythmGameInstaller>(setup, gameConfig.get(), assetLoader.get(), templates);
  GameSceneContext& context = GameSceneContext::Create("RhythmGame", installer);
  KeepAcrossSceneLoads(*context.Owner());
  destroyer->RemoveDestroyable(templates.get());  // from now on the song destroys its templates, not the session
  co_return context.Container();
}

static void ShowSongOn(LoadingScreen* screen, const Ptr<config::BeatmapTemplate>& beatmap) {
  auto* component = screen ? screen->GetComponent<LoadingScreenSongComponent>() : nullptr;
  if (component && beatmap) component->SetupForSong(*beatmap);
}

// Shows the song on the loading screen as soon as that exists, even before it is fully visible.
Task<> GotoRhythmGame_Command::ShowLoadingScreen(Ptr<config::BeatmapTemplate> beatmap) {
  const TaskHandle showing = coroutineRunner->StartCoroutine(loadingScreenController->ShowCoroutine(
      LoadingScreenType::RhythmGame, LoadingScreenDataProvider::CreateForBeatmap(beatmap)));
  while (!showing.Done() && !loadingScreenController->ActiveLoadingScreen()) co_await NextFrame();
  ShowSongOn(loadingScreenController->ActiveLoadingScreen().get(), beatmap);
  co_await showing;
}

// Some loading screens change smoothly into the song. They need the track's accuracy target and the position of the
// HUD.
Task<> GotoRhythmGame_Command::SetupLoadingScreen(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap) {
  const Ref<LoadingScreen> screen = loadingScreenController->ActiveLoadingScreen();
  if (!screen) co_return;
  for (auto* action :
       screen->Owner()->GetComponentsInChildren<AnimatePerfectZoneCustomAction>(/*includeInactive=*/true))
    action->SetTrackAccuracyTargetView(song->Resolve<IRhythmGameAccuracyTarget>());
  ShowSongOn(screen.get(), beatmap);
  const Ref<LoadingScreenGamePositioningComponent> positioning =
      screen->GetComponent<LoadingScreenGamePositioningComponent>();
  if (!positioning) co_return;
  co_await NextFrame();
  if (positioning)
    RhythmGameHUDUtils::SetupCentralHUDArea(positioning->ElementToPositionInCentralHUD().get(), *gameConfig);
}

// Waits until all data of the song is on the device. Returns false when the download fails.
Task<bool> GotoRhythmGame_Command::BringSongData(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap) {
  Ref<SongSelectDataDownloadScreen> data =
      song->Resolve<EngineFactory>()->AddComponent<SongSelectDataDownloadScreen>(*(*DiSceneContext::Current)->Owner());
  if (IsStorageLow()) downloads->ResumeDownloads();  // the player may have freed some storage
  downloads->TryAgainAtOnce();
  data->Setup({beatmap});
  float furthest = 0;  // an interrupted download starts again at 0, which must not count as progress
  double lastArrival = FrameClock::Current().RealtimeSinceStartup();
  while (!data->DownloadComplete() && !data->HasFailed()) {
    co_await NextFrame();
    const double now = FrameClock::Current().RealtimeSinceStartup();
    if (data->GetDownloadProgress() > furthest) {
      furthest = data->GetDownloadProgress();
      lastArrival = now;
    }
    if (now - lastArrival > (IsStorageLow() ? kLongestWaitWithoutRoom : kLongestStandstill)) break;
    loadingScreenController->SetProgress(0.3f + 0.3f * furthest);
  }
  const bool isComplete = data->DownloadComplete();
  if (!isComplete) Logger::WarnCh("SongAssets", Concat("The song cannot be downloaded: ", beatmap->idLabel));
  Destroy(data);
  co_return isComplete;
}

bool GotoRhythmGame_Command::IsStorageLow() const {
  return downloads->ActiveState() == AppAssetBundleQueue::eActiveState::PausedStorageLow;
}

// The message waits until the home screen can be used. Before that, the coins of the last song may fly to their box.
Task<> GotoRhythmGame_Command::ReturnWithoutSong() {
  const bool hasNoRoom = IsStorageLow();
  gotoMainMenu->Dispatch({.ComingFromSong = true});
  while (appStateMonitor->AppState() != AppStateType::Frontend || loadingScreenController->Showing() ||
         interactionLocker->Locked())
    co_await NextFrame();
  ShowPopupWithButtonsEvent message;
  message.TitleLoc = &SwayLang::GetTranslator("song-not-there-title");
  message.DescriptionLoc = &SwayLang::GetTranslator(hasNoRoom ? "song-no-room" : "song-not-there");
  message.ButtonA.Loc = &SwayLang::GetTranslator("button-ok");
  showPopup->Dispatch(message);
}

Task<> GotoRhythmGame_Command::ApplyTrackSkin(Ref<DiContainer> song) {
  if (auto* accessory = song->Resolve<TrackSideAccessory>()) accessory->Initialise();
  const auto skin = song->Resolve<RhythmGameTrackSkinProvider>()->Skin();
  if (!skin) co_return;
  co_await song->Resolve<SessionTrackSkinAssetLoader>()->EnsureSkinAssetsDownloaded(skin);
  co_await song->Resolve<RhythmGameMaterialProvider>()->ApplySkin(skin);
}

// Adds the introduction of the song's live event, if it has one.
void GotoRhythmGame_Command::AddEventOverlay(DiContainer& song, const logic::GameSetup& setup) {
  if (!setup.AssociatedLiveOpsEvent) return;
  const logic::LiveOpsEvent* event = song.Resolve<logic::UserLiveOpsEvents>()->Find(setup.AssociatedLiveOpsEvent.get());
  if (!event || !event->SongIntroOverlayAsset()) return;
  auto stretch = [](SceneObject* overlay) {
    if (auto* area = overlay ? overlay->GetComponent<RectTransform>() : nullptr) QVUIExtensions::StretchToParent(*area);
  };
  const Ref<Transform> parent = song.Resolve<RhythmGameTutorialOverlay>()->Placement();
  song.Resolve<EngineFactory>()->InstantiateFromEngineAsset<SceneObject>(
      event->SongIntroOverlayAsset(), stretch, parent);
}

Task<> GotoRhythmGame_Command::PrepareNotes(Ref<DiContainer> song) {
  auto* visuals = song->Resolve<IInteractionVisualFactory>();
  co_await visuals->Initialise();
  const auto& notes = *song->Resolve<GameInteractionController>();
  co_await visuals->PrepareVisualsForInteractions(notes.Interactions());
  co_await visuals->PrepareVisualsForInteractions(notes.IntroInteractions());
}

}  // namespace lumaro
