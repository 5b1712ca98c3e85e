#pragma once
#include "core/storage/PrefsStorage.h"
#include "engine/assets/SceneManager.h"
#include "game/ui/screens/PrefabsScene.h"

namespace lumaro {

// Loads the scene of the menus in the background while the session starts. Does so only if the menus have been opened
// on this device before.
//   co_await preloader->LoadScene({this, &GotoMainMenu::OnScene});
class MainMenuScenePreloader final : public Object {
 public:
  static constexpr const char* SceneName = "MainMenu_rondel";
  static constexpr const char* KEY_SEEN_MAIN_MENU = "seenMainMenu";

  void StartPreloadingSceneIfAppropriate() { preload = runner->StartCoroutine(Preload()); }
  Task<> FinishLoading();  // must end before another scene is loaded
  Task<> LoadScene(Callback<PrefabsScene*> callback);
  bool IsLoading() const { return loadingOperation && !loadingOperation->Done(); }

  void OnInjected() override;

 private:
  void OnSceneLoaded(Scene* scene, LoadSceneMode mode);
  void OnSceneUnloaded(Scene* scene);
  Task<> Preload();

  Inject<ICoroutineRunner> runner;
  Inject<IPrefsStorage> prefs;
  TaskHandle preload;
  Ref<SceneLoad> loadingOperation;  // the loaded scene, waiting to be shown
  Ref<Scene> loadedScene;
};

}  // namespace lumaro
