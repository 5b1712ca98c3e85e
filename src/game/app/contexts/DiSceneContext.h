#pragma once
#include "engine/assets/SceneManager.h"
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// The context of a whole scene. It injects the objects of the scene.
class DiSceneContext : public DiContext {
 public:
  // The newest scene context; the code that destroys it sets this to null.
  static inline Static<Ref<DiSceneContext>> Current;
  static bool Exists() { return bool(*Current); }
  // Called once, for the next scene context, before that context's own installers.
  static inline Static<Callback<DiSceneContext*>> SceneLoadedCallback;

  bool InjectSceneObjects = true;  // false: only injects objects below the context's own object
  bool IncludeOtherScenes = false;

  void OnCreated() override;

 protected:
  void InstallInstallers() override;
  void FindInjectableComponents(std::vector<Ref<Component>>& result) override;

 public:
  using Authored = Fields<DiContext, &DiSceneContext::InjectSceneObjects, &DiSceneContext::IncludeOtherScenes>;
};

// Loads a scene, and lets the caller bind services to its context.
class DiSceneLoader final : public Object {
 public:
  void LoadScene(const std::string& sceneName, const Callback<DiSceneContext*>& sceneLoadedInstallers,
                 LoadSceneMode mode = LoadSceneMode::Single);
  Ref<SceneLoad> LoadSceneAsync(const std::string& sceneName, const Callback<DiSceneContext*>& sceneLoadedInstallers,
                                LoadSceneMode mode = LoadSceneMode::Single);
};

}  // namespace lumaro
