#pragma once
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "game/ui/loading/LoadingScreen.h"

namespace lumaro {

// The root of a template with its own camera. The camera draws into a texture that a loading screen shows. It forwards
// all calls to its own extras.
class LoadingScreenPosterRenderer final : public LoadingScreenUIExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  void AboutToClose(LoadingScreen& loadingScreen) override;
  void CloseComplete(LoadingScreen& loadingScreen) override;
  void SetVisibleState(LoadingScreenVisibleState visibleState) override;
  void CleanupForDestroy();
  void OnDestroyed() override { CleanupForDestroy(); }

 private:
  std::vector<Ref<LoadingScreenUIExtra>> loadingScreenUIExtras;
  Ref<Camera> camera;
  Ref<RenderTexture> renderTexture;

 public:
  using Self = LoadingScreenPosterRenderer;
  using Authored = Fields<LoadingScreenUIExtra, &Self::loadingScreenUIExtras, &Self::camera, &Self::renderTexture>;
};

// Creates a LoadingScreenPosterRenderer when the loading screen opens, and destroys it when the screen closes.
class LoadingScreenPosterRendererUIExtra final : public LoadingScreenUIExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  void AboutToClose(LoadingScreen& loadingScreen) override;
  void CloseComplete(LoadingScreen& loadingScreen) override;
  void SetVisibleState(LoadingScreenVisibleState visibleState) override;
  void OnDestroyed() override { DestroyRenderer(); }

 private:
  void DestroyRenderer();

  Inject<EngineFactory> engineFactory;
  Ref<LoadingScreenPosterRenderer> loadingScreenRendererToSpawn, loadingScreenRenderer;

 public:
  using Authored = Fields<LoadingScreenUIExtra, &LoadingScreenPosterRendererUIExtra::loadingScreenRendererToSpawn>;
};

}  // namespace lumaro
