#pragma once
#include "engine/scene/SceneManager.h"
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// The context of a whole scene: it injects what the scene holds.
class DiSceneContext : public DiContext {
 public:
  static inline Static<Ref<DiSceneContext>> Current;  // the one made last; whoever tears it down clears it
  static bool Exists() { return bool(*Current); }
  // Installs something into the next scene context before its own installers, once.
  static inline Static<Callback<DiSceneContext*>> SceneLoadedCallback;

  bool InjectSceneObjects = true;  // false: only below the context's own object, as other contexts do
  bool IncludeOtherScenes = false;

  void OnCreated() override;

 protected:
  void InstallInstallers() override;
  void FindInjectableComponents(std::vector<Ref<Component>>& result) override;

 public:
  using Authored = Fields<DiContext, &DiSceneContext::InjectSceneObjects, &DiSceneContext::IncludeOtherScenes>;
};

// Loads a scene and gives its context something of the caller's.
class DiSceneLoader final : public Object {
 public:
  void LoadScene(const std::string& sceneName, const Callback<DiSceneContext*>& sceneLoadedInstallers,
                 LoadSceneMode mode = LoadSceneMode::Single);
  Ref<SceneLoad> LoadSceneAsync(const std::string& sceneName, const Callback<DiSceneContext*>& sceneLoadedInstallers,
                                LoadSceneMode mode = LoadSceneMode::Single);
};

}  // namespace lumaro
