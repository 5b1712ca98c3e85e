#include "game/frontend/mainmenu/MainMenuScenePreloader.h"

#include "engine/scene/Scene.h"

namespace lumaro {

void MainMenuScenePreloader::OnInjected() {
  SceneManager::SceneLoaded().Add(this, &MainMenuScenePreloader::OnSceneLoaded);
  SceneManager::SceneUnloaded().Add(this, &MainMenuScenePreloader::OnSceneUnloaded);
}

void MainMenuScenePreloader::OnSceneLoaded(Scene* scene, LoadSceneMode) {
  if (scene->Name() != SceneName) return;
  Logger::Info("MainMenuScenePreloader: SceneLoaded");
  loadingOperation = nullptr;
}

// A preload that is running is kept: it loads the scene for the next session.
void MainMenuScenePreloader::OnSceneUnloaded(Scene* scene) {
  if (scene->Name() != SceneName) return;
  Logger::Info("MainMenuScenePreloader: SceneUnloaded");
  loadedScene = nullptr;
}

Task<> MainMenuScenePreloader::Preload() {
  co_await Wait(0.01f);
  if (loadingOperation || !prefs->HasKey(KEY_SEEN_MAIN_MENU)) co_return;
  Logger::Info("MainMenuScenePreloader: StartPreloadingScene");
  loadingOperation = SceneManager::LoadSceneAsync(SceneName);
  loadingOperation->allowActivation = false;
}

Task<> MainMenuScenePreloader::FinishLoading() {
  runner->StopCoroutine(preload);
  if (!loadingOperation) {
    Logger::Info("MainMenuScenePreloader: FinishLoading none");
    co_return;
  }
  Logger::Info("MainMenuScenePreloader: FinishLoading-finishing");
  loadingOperation->allowActivation = true;
  while (IsLoading()) co_await NextFrame();
  loadedScene = SceneManager::SceneByName(SceneName);
}

Task<> MainMenuScenePreloader::LoadScene(Callback<PrefabsScene*> callback) {
  co_await FinishLoading();
  if (!loadedScene) {
    Logger::Info("MainMenuScenePreloader: LoadScene fresh load");
    Ref<SceneLoad> fresh = SceneManager::LoadSceneAsync(SceneName);
    while (!fresh->Done()) co_await NextFrame();
    loadedScene = SceneManager::SceneByName(SceneName);
  }
  callback(&PrefabsScene::FindInSceneOrThrow(*loadedScene));
  loadedScene = nullptr;
  prefs->SetInt(KEY_SEEN_MAIN_MENU, 1);
}

}  // namespace lumaro
