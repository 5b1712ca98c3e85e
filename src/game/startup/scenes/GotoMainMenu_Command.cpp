#include "game/startup/scenes/GotoMainMenu_Command.h"

#include "game/app/contexts/GameSceneContext.h"
#include "game/assets/streaming/GameAssetPreloader.h"
#include "game/frontend/mainmenu/FrontendState.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/tutorials/FtueTriggerEvent.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/equaliser/IMusicEQController.h"
#include "game/rhythmgame/music/NoxAudio.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/services/AppState.h"
#include "game/startup/FrontendInstaller.h"
#include "game/startup/SceneContextEvents.h"
#include "game/ui/ContextScreens.h"
#include "game/ui/InteractionLocker.h"
#include "logic/profile/FrontendStateData.h"

namespace lumaro {

static constexpr const char* kLock = "FrontendState Initialise";

Task<> GotoMainMenu_Command::Go(GotoMainMenu_Event event) {
  if (ftueTrigger) {
    FtueTriggerEvent before(FtueTriggerEventType::OnBeforeGotoMainMenu, /*requiresOutputResult=*/true);
    ftueTrigger->Dispatch(before);
    if (before.ResultOutput->ShouldCancelNormalFlow) co_return;
    co_await before.ResultOutput->ActionCoroutine();
  }
  stateChanged->Dispatch({AppStage::LoadingIntoMainMenu});
  appStateMonitor->StartingFrontend();
  audioState->FrontendLoading();
  noxAudio->EnsureAudioIsNotMuted();
  if (!loadingScreenController->Showing()) {
    audioState->AppLoadingBegin();
    co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default, LoadingScreenDataProvider::CreateForBeatmap(frontendStateData->SelectedBeatmap()));
  }
  loadingScreenController->SetProgress(0.05f);
  eventBus->Fire(BeginInteractionLock{kLock});

  ReduceFrameRate();
  CleanupGameScene();
  musicEQController->SetEQShouldBeActive(true);
  loadingScreenController->SetProgress(0.7f);
  if (contextHolder->FrontendContext()) co_await ShowFrontendAgain();
  else co_await CreateFrontend();
  Ref<DiSceneContext> frontend = contextHolder->FrontendContext();
  *DiSceneContext::Current = frontend;

  DiContainer& container = *frontend->Container();
  container.Resolve<MainMenuModel>()->ComeFromRhythmGame = event.ComingFromSong;
  co_await WaitForParallelTasks();
  co_await loadingScreenController->WaitForLoadingScreenLoadComplete();
  gameAssetPreloader->RefreshPreloadingIfNeverStarted();
  container.Resolve<MainMenuController>()->Show(/*visible=*/false, MainMenuModel::Tab::Main);
  co_await container.Resolve<FrontendState>()->SwitchToFlowCoroutine(FrontendState::FlowType::Main);

  audioState->LoadingEnd();
  audioState->AppFrontendBegin();
  loadingScreenController->SetProgress(1);
  RevertFrameRate();
  featureScaling->SetMenuFrameRates();
  eventBus->Fire(EndInteractionLock{kLock});
  co_await NextFrame();
  co_await loadingScreenController->HideCoroutine();
  stateChanged->Dispatch({AppStage::LoadedIntoMainMenu});
}

Task<> GotoMainMenu_Command::CreateFrontend() {
  co_await NextFrame();
  co_await mainMenuScenePreloader->LoadScene({this, [this](PrefabsScene* scene) {
    loadingScreenController->SetProgress(0.8f);
    auto bindScene = New<DiInstallerCallback>(Callback<DiEngineContainer&>(this, [scene](DiEngineContainer& container) { container.Bind<PrefabsScene>().FromInstance(scene); }));
    GameSceneContext& context = GameSceneContext::Create("FrontEnd", {bindScene, New<FrontendInstaller>()});
    contextHolder->SetFrontendContext(&context);
    KeepAcrossSceneLoads(*context.Owner());
  }});
}

Task<> GotoMainMenu_Command::ShowFrontendAgain() {
  co_await LoadBlankScene();
  DiSceneContext& frontend = *contextHolder->FrontendContext();
  frontend.Owner()->SetActive(true);
  frontend.Container()->Resolve<Signal<ContextEnabledEvent>>()->Dispatch({});
  frontend.Container()->Resolve<ContextScreens>()->InitialiseScreensAgain();
}

}  // namespace lumaro
