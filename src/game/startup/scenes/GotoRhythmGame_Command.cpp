#include "game/startup/scenes/GotoRhythmGame_Command.h"

#include "engine/assets/ObjectTemplate.h"
#include "engine/assets/Resources.h"
#include "engine/render/SpareMemory.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/app/contexts/GameSceneContext.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/AppState.h"
#include "game/assets/templates/AssetPreloader.h"
#include "game/audio/NoxAudio.h"
#include "game/config/AppConfig.h"
#include "game/frontend/events/totaliser/LightsLesson.h"
#include "game/frontend/mainmenu/FrontendState.h"
#include "game/frontend/results/nextsong/PlayNextSongModel.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/rhythmgame/play/DuringGamePlay.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/SongStart.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/rhythmgame/surroundings/SongRehearsal.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/track/TrackGeneratorFactory.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/startup/RhythmGameInstaller.h"
#include "game/startup/scenes/AuthoringSteps.h"
#include "game/startup/scenes/SongDownload.h"
#include "game/startup/scenes/SongLoadingScreen.h"
#include "game/startup/scenes/SongPreparation.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "model/config/gameplay.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr const char* kRhythmGameLock = "GoToRhythmGameCoroutine";

Task<> GotoRhythmGame_Command::Go(GotoRhythmGame_Event event) {
  const Ref<logic::GameSetup> setup = event.GameSetup;
  const FtueTriggerEvent before(FtueTriggerEventType::OnBeforeGotoRhythmGame, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(before);
  if (before.ResultOutput->ShouldCancelNormalFlow) co_return;
  co_await before.ResultOutput->ActionCoroutine();
  co_await ExplainLightsBefore(setup, ftueTrigger.get());

  backButton->Clean();
  InteractionLock lock(*eventBus, kRhythmGameLock);
  co_await ShowLoadingScreen(event);
  co_await LeaveScene();
  const Ref<DiEngineContainer> song = co_await CreateSongContext(setup);
  // With the start-up type Beatmapping, the notes come from the author's workstation.
  if (!AppProfile::IsBeatmappingStartupType() && !co_await download->Finish(song, setup->BeatMap)) {
    RevertFrameRate();
    lock.End();
    co_return co_await ReturnWithoutSong();
  }
  playNextSongModel->BeatmapPlayed(setup->BeatMap);
  co_await Prepare(song, setup);

  const bool canBeSkipped = loadingScreenController->AllowEventSystemForLoadingScreen();
  if (canBeSkipped) lock.End();  // the player can close this loading screen with a tap
  co_await loadingScreenController->WaitForLoadingScreenLoadComplete();
  if (canBeSkipped) lock = InteractionLock(*eventBus, kRhythmGameLock);
  song->Resolve<SongStart>()->Begin();
  if (setup->RequiresTransition()) {
    co_await NextFrame();
    co_await loadingScreenController->HideCoroutine();
  }
  // This loading screen is only used before the first song.
  loadingScreenController->RemoveAndDestroyLoadingScreen(LoadingScreenType::IntroQuestionnaire);
  stateChanged->Dispatch(
      {Performance_AppStateChangedEvent::Stage::LoadedIntoRhythmGame, setup->BeatMap, setup->PlayId});
}

Task<> GotoRhythmGame_Command::ShowLoadingScreen(GotoRhythmGame_Event event) {
  const Ref<logic::GameSetup> setup = event.GameSetup;
  appStateMonitor->StartingRhythmGame();
  noxAudio->EnsureAudioIsNotMuted();
  stateChanged->Dispatch(
      {Performance_AppStateChangedEvent::Stage::LoadingIntoRhythmGame, setup->BeatMap, setup->PlayId});
  const bool comesFromSong = event.GotoRhythmGameType == eGotoRhythmGameType::SwitchSongToSong;
  audioState->GameLoading(*setup, comesFromSong ? gameConfig->Audio->LoadingRhythmGameToRhythmGame() : nullptr);
  if (setup->RequiresTransition()) co_await loadingScreen->Show(setup->BeatMap);
  if (event.CloseScreens) co_await event.CloseScreens();
  co_await mainMenuScenePreloader->FinishLoading();
  loadingScreenController->SetProgress(0.05f);
}

// Hides the front end, or destroys the previous song.
Task<> GotoRhythmGame_Command::LeaveScene() {
  videoAds->LoadingIntoScene();
  ReduceFrameRate();
  musicEQController->SetEQShouldBeActive(featureScaling->AnyGameEqualizersActive());
  gameCanvas->SetCameraBGOpaque(false);
  if (Ref<DiSceneContext> frontend = contextHolder->FrontendContext(); frontend && frontend == *DiSceneContext::Current)
    co_await frontend->Container()->Resolve<FrontendState>()->CleanupFrontend();
  appMusicSelector->MarkMusicAsStopped();
  CleanupGameScene();
  co_await Resources::UnloadUnusedAssets();
  GlyphAtlas::Current().MakeRoom();  // otherwise it can be full in the middle of the song
  loadingScreenController->SetProgress(0.25f);
}

Task<Ref<DiEngineContainer>> GotoRhythmGame_Command::CreateSongContext(Ref<logic::GameSetup> setup) {
  co_await engineFactory->LoadSceneAsync(gameConfig->TopOfFunnelConfig->RhythmGameScene(), LoadSceneMode::Single);
  // The session destroys the templates if it ends before the song starts.
  const auto templates = engineFactory->Instantiate<AssetPreloader>();
  const auto skin = RhythmGameTrackSkinProvider::CalculateTrackSkin(*setup, userTrackSkins.get());
  for (assets::EngineAsset* asset : RhythmGameInstaller::Templates(*setup, *gameConfig, skin.get()))
    RunParallelTask(templates->LoadAsset<SceneObject>(assetLoader.get(), asset));
  co_await WaitForParallelTasks();

  const auto installer = New<RhythmGameInstaller>(setup, gameConfig.get(), assetLoader.get(), templates);
  GameSceneContext& context = GameSceneContext::Create("RhythmGame", installer);
  KeepAcrossSceneLoads(*context.Owner());
  destroyer->RemoveDestroyable(templates.get());  // from now on the song destroys its templates, not the session
  co_return context.Container();
}

Task<> GotoRhythmGame_Command::Prepare(Ref<DiContainer> song, Ref<logic::GameSetup> setup) {
  if (auto* aspectRatio = song->Resolve<IBeatmappingAspectRatio>()) aspectRatio->Init();
  song->Resolve<PauseAssetBundleDownloadDuringGamePlay>()->Activate();
  loadingScreenController->SetProgress(0.7f);
  audioInfoDataProvider->Refresh();
  const Ref<SongPreparation> preparation = song->Create<SongPreparation>();
  co_await preparation->Load();
  ObjectTemplate::UnloadCloned();  // all screens of the song exist now
  loadingScreenController->SetProgress(0.9f);
  co_await loadingScreen->MatchSong(song, setup->BeatMap);
  song->Resolve<SongStart>()->SetUp(
      song->Create<TrackGeneratorFactory>()->GetTrackCreatorForBeatmap(setup->BeatMap.get()));
  co_await preparation->CreateNotes();
  loadingScreenController->SetProgress(0.95f);
  if (setup->RequiresTransition()) co_await song->Resolve<SongRehearsal>()->PreWarmShaders();
  preparation->AddEventIntro();
  GiveBackSpareMemory();
  loadingScreenController->SetProgress(1);

  RevertFrameRate();
  featureScaling->SetRhythmGameFrameRates();
  song->Resolve<GameController>()->MinimumFrameTime = featureScaling->MinimumFrameTime();
  audioState->LoadingEnd();
  audioState->AppInGameBegin();
}

// The message waits until the home screen can be used. Before that, the coins of the last song may fly to their box.
Task<> GotoRhythmGame_Command::ReturnWithoutSong() {
  const bool hasNoRoom = download->IsStorageLow();
  gotoMainMenu->Dispatch({.ComingFromSong = true});
  while (appStateMonitor->AppState() != AppStateType::Frontend || loadingScreenController->Showing() ||
         interactionLocker->Locked())
    co_await NextFrame();
  showPopup->Dispatch(
      ShowPopupWithButtonsEvent::Message("song-not-there-title", hasNoRoom ? "song-no-room" : "song-not-there"));
}

}  // namespace lumaro
