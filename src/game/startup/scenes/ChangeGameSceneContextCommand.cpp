#include "game/startup/scenes/ChangeGameSceneContextCommand.h"

#include "engine/app/Application.h"
#include "engine/loop/FramePace.h"
#include "engine/render/QualitySettings.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "model/config/gameplay.h"

namespace lumaro {

static constexpr float kSceneLoadProgressStart = 0.1f, kSceneLoadProgressEnd = 0.8f;

void GameSceneChange::CleanupGameScene() {
  if (Ref<DiSceneContext> current = *DiSceneContext::Current) {
    if (auto* disabled = current->Container()->Resolve<Signal<ContextDisabledEvent>>()) disabled->Dispatch({});
    if (current == contextHolder->FrontendContext()) current->Owner()->SetActive(false);
    else Destroy(current->Owner());
  }
  *DiSceneContext::Current = nullptr;
}

Task<> GameSceneChange::LoadBlankScene() {
  co_await mainMenuScenePreloader->FinishLoading();
  co_await engineFactory->LoadSceneAsync(
      gameConfig->GameplayAssets->BlankScene(), LoadSceneMode::Single,
      {this, [this](float loaded) {
         loadingScreenController->SetProgress(
             kSceneLoadProgressStart + (kSceneLoadProgressEnd - kSceneLoadProgressStart) * loaded);
       }});
}

Task<> GameSceneChange::Count(Task<> task) {
  ++activeParallelTaskCount;
  co_await std::move(task);
  --activeParallelTaskCount;
}

void GameSceneChange::RunParallelTask(Task<> task) { coroutineRunner->StartCoroutine(Count(std::move(task))); }

Task<> GameSceneChange::WaitForParallelTasks() {
  while (activeParallelTaskCount > 0) co_await NextFrame();
}

void GameSceneChange::ReduceFrameRate() {
  if (vsyncCountBefore || targetFrameRateBefore) return;
  FramePace::Hurry();
  int& vsyncCount = QualitySettings::Current().vSyncCount;
  if (vsyncCount < 1) {
    targetFrameRateBefore = Application::TargetFrameRate();
    Application::SetTargetFrameRate(30);
  } else {
    vsyncCountBefore = std::exchange(vsyncCount, 2);
  }
}

void GameSceneChange::RevertFrameRate() {
  FramePace::StopHurrying();
  if (vsyncCountBefore) QualitySettings::Current().vSyncCount = *std::exchange(vsyncCountBefore, {});
  else if (targetFrameRateBefore) Application::SetTargetFrameRate(*std::exchange(targetFrameRateBefore, {}));
}

}  // namespace lumaro
