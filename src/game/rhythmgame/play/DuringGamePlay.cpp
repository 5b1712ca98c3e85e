#include "game/rhythmgame/play/DuringGamePlay.h"

#include "game/app/device/NetworkMonitor.h"
#include "game/app/lifecycle/AppState.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"
#include "game/ui/screens/GameCanvas.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

using StateType = GameController::StateType;
using QueueState = AppAssetBundleQueue::eActiveState;

// ---- Downloads

void PauseAssetBundleDownloadDuringGamePlay::Activate() {
  eventBus->AddListener<GameControllerStateChangedEvent>(this, &PauseAssetBundleDownloadDuringGamePlay::OnStateChanged);
  Pause();
}

void PauseAssetBundleDownloadDuringGamePlay::OnStateChanged(const GameControllerStateChangedEvent& event) {
  if (event.NewState == StateType::SongIntro) Pause();
  if (event.NewState == StateType::Results) Revert();
}

void PauseAssetBundleDownloadDuringGamePlay::Pause() {
  if (networkMonitor) networkMonitor->AllowUpdate = false;
  if (!queue || queue->ActiveState() != QueueState::Active) return;
  needToUnPause = true;
  queue->SetActiveState(QueueState::PausedInGame);
}

void PauseAssetBundleDownloadDuringGamePlay::Revert() {
  if (!ApplicationRunningState::ApplicationIsRunning()) return;
  if (networkMonitor) networkMonitor->AllowUpdate = true;
  if (std::exchange(needToUnPause, false)) queue->ResumeDownloads();
}

void PauseAssetBundleDownloadDuringGamePlay::OnDiDestroyed() { Revert(); }

// ---- Screens

void ScreenSpaceRenderingDuringGamePlay::OnInjected() {
  if (gameCanvas && !gameCanvas->ScreenSpaceRenderMode() && gameConfig->Gameplay->useScreenSpaceUI)
    eventBus->AddListener<GameControllerStateChangedEvent>(this, &ScreenSpaceRenderingDuringGamePlay::OnStateChanged);
}

void ScreenSpaceRenderingDuringGamePlay::OnDiDestroyed() { Revert(); }

void ScreenSpaceRenderingDuringGamePlay::OnStateChanged(const GameControllerStateChangedEvent& event) {
  if (event.NewState == StateType::WaitingForStart) coroutineRunner->StartCoroutine(SwitchSoon());
  if (event.NewState == StateType::SongCompleteWaitingForResults || event.NewState == StateType::Results) Revert();
}

Task<> ScreenSpaceRenderingDuringGamePlay::SwitchSoon() {
  needToUnSet = true;
  // the camera still has to draw the last frames of the intro
  for (int frame = 0; frame < 5; ++frame) co_await NextFrame();
  if (needToUnSet) gameCanvas->SetScreenSpaceRenderMode(true);
}

void ScreenSpaceRenderingDuringGamePlay::Revert() {
  if (std::exchange(needToUnSet, false)) gameCanvas->SetScreenSpaceRenderMode(false);
}

}  // namespace lumaro
