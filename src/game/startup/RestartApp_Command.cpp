#include "game/startup/RestartApp_Command.h"

#include "game/app/contexts/DiSceneContext.h"
#include "game/app/contexts/LoginContext.h"
#include "game/app/contexts/SessionContext.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/assets/streaming/VantorSpriteAtlasController.h"
#include "game/rhythmgame/input/InputController.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/play/SongTouches.h"
#include "game/services/language/LocalisationSystem.h"
#include "game/services/support/ZendeskHelper.h"
#include "game/startup/session/SessionStartupCoroutineRunner.h"
#include "game/text/FontFallbackHandler.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenLiveOpsController.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

static constexpr const char* CH = "Restart";

template <class TEvent>
static void Tell(DiContainer& container) {
  if (auto* signal = container.Resolve<Signal<TEvent>>()) signal->Dispatch({});
}

void RestartApp_Command::Execute(const RestartEvent&) {
  Logger::Log("RestartApp_Command");
  // The first session starts after this anyway. A restart would start a second one beside it.
  if (!pauseDetection->StartUpSequenceComplete) return Logger::LogCh(CH, "The app is still starting");
  Logger::LogCh(CH, "ForceRestart");
  appStateMonitor->Restarting();
  const Ref<SessionContext> ending = *SessionContext::Current;
  // Removes all input locks before the tasks stop. Otherwise one task could end its lock while another task still has
  // it lifted, which the locker logs as an error.
  interactionLocker->Reset();
  loadingScreenController->ShowAtOnce(LoadingScreenType::Default);  // otherwise the player would see a black picture
  StopSession();
  SceneManager::LoadScene("blank");
  sessionStartupCoroutineRunner->StartCoroutine(StartupOnNextFrame(ending));
}

void RestartApp_Command::StopSceneContext() {
  Ref<DiSceneContext> scene = *DiSceneContext::Current;
  if (!scene) return;
  if (DiContainer* container = scene->Container()) {
    Tell<ContextDisabledEvent>(*container);
    if (auto* runner = container->Resolve<ICoroutineRunner>()) runner->StopAllCoroutines();
    // A finger may still leave a note in this frame, after the track was destroyed.
    if (auto* touches = container->Resolve<SongTouches>())
      container->Resolve<InputController>()->RemoveInputListener(touches);
  }
  // The scene is destroyed at the end of the frame. If the restart happens between two frames, this keeps the scene
  // from one more update without its objects.
  scene->Owner()->SetActive(false);
  Destroy(scene->Owner());
}

void RestartApp_Command::StopSession() {
  Logger::LogCh(CH, "StopSession");
  Ref<SessionContext> session = *SessionContext::Current;
  if (session && session->Container()) {
    session->Container()->Resolve<ICoroutineRunner>()->StopAllCoroutines();
    if (auto* support = session->Container()->Resolve<ZendeskHelper>()) support->ForceClose();
    Tell<SessionFinished_Event>(*session->Container());
  }
  StopSceneContext();
  sessionStartupCoroutineRunner->StopAllCoroutines();
  if (session) Destroy(session->Owner());
  *DiSceneContext::Current = nullptr;
  *SessionContext::Current = nullptr;
  if (Ref<LoginContext> login = *LoginContext::Current) Destroy(login->Owner());
  *LoginContext::Current = nullptr;

  musicPlayer->StopMusicSystem();
  localisationSystem->ResetForRestart();
  fontFallbackHandler->ResetForRestart();
  spriteAtlases->ResetForRestart();
  liveOpsLoadingScreens->VantorTime = nullptr;
  if (gameCanvas) {
    gameCanvas->SetCameraBGOpaque(true);
    gameCanvas->DestroyAllForRestart();
  }
  musicPlayer->ClearAllListeners();
}

Task<> RestartApp_Command::StartupOnNextFrame(Ref<SessionContext> ending) {
  Logger::LogCh(CH, "StartupOnNextFrame");
  co_await NextFrame();
  // The restart may have happened between two frames. The next session must not use the old session's loading screen.
  if (ending) co_await NextFrame();
  StopSession();  // stops everything that was created meanwhile; this task itself continues
  interactionLocker->Reset();
  startupSession->Dispatch({});
}

void RestartForThirdPartyLoginChange_Command::Execute(const RestartForThirdPartyLoginChange_Event&) {
  loadingScreenController->Show(LoadingScreenType::Default, {this, [this] { restart->Dispatch({}); }});
}

}  // namespace lumaro
