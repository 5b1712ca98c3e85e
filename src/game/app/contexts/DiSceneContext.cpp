#include "game/app/contexts/DiSceneContext.h"

namespace lumaro {

void DiSceneContext::OnCreated() {
  *Current = this;
  DiContext::OnCreated();
}

void DiSceneContext::InstallInstallers() {
  if (auto loaded = std::exchange(*SceneLoadedCallback, {})) loaded(this);
  DiContext::InstallInstallers();
}

void DiSceneContext::FindInjectableComponents(std::vector<Ref<Component>>& result) {
  if (InjectSceneObjects) FindInjectableComponentsInScene(IncludeOtherScenes, result);
  else DiContext::FindInjectableComponents(result);
}

void DiSceneLoader::LoadScene(const std::string& sceneName, const Callback<DiSceneContext*>& sceneLoadedInstallers,
                              LoadSceneMode mode) {
  *DiSceneContext::SceneLoadedCallback = sceneLoadedInstallers;
  SceneManager::LoadScene(sceneName, mode);
}

Ref<SceneLoad> DiSceneLoader::LoadSceneAsync(
    const std::string& sceneName, const Callback<DiSceneContext*>& sceneLoadedInstallers, LoadSceneMode mode) {
  *DiSceneContext::SceneLoadedCallback = sceneLoadedInstallers;
  return SceneManager::LoadSceneAsync(sceneName, mode);
}

}  // namespace lumaro
