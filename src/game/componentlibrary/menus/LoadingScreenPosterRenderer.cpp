#include "game/componentlibrary/menus/LoadingScreenPosterRenderer.h"

#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

void LoadingScreenPosterRenderer::AboutToOpen(LoadingScreen& loadingScreen) {
  if (camera) camera->targetTexture = renderTexture;
  for (const Ref<LoadingScreenUIExtra>& extra : loadingScreenUIExtras)
    if (extra) extra->AboutToOpen(loadingScreen);
}

void LoadingScreenPosterRenderer::AboutToClose(LoadingScreen& loadingScreen) {
  for (const Ref<LoadingScreenUIExtra>& extra : loadingScreenUIExtras)
    if (extra) extra->AboutToClose(loadingScreen);
}

void LoadingScreenPosterRenderer::CloseComplete(LoadingScreen& loadingScreen) {
  for (const Ref<LoadingScreenUIExtra>& extra : loadingScreenUIExtras)
    if (extra) extra->CloseComplete(loadingScreen);
}

void LoadingScreenPosterRenderer::SetVisibleState(LoadingScreenVisibleState visibleState) {
  for (const Ref<LoadingScreenUIExtra>& extra : loadingScreenUIExtras)
    if (extra) extra->SetVisibleState(visibleState);
}

void LoadingScreenPosterRenderer::CleanupForDestroy() {
  if (camera) camera->targetTexture = nullptr;
}

void LoadingScreenPosterRendererUIExtra::AboutToOpen(LoadingScreen& loadingScreen) {
  if (!loadingScreenRenderer && loadingScreenRendererToSpawn)
    loadingScreenRenderer = engineFactory->InstantiateFromPrefab(loadingScreenRendererToSpawn);
  if (loadingScreenRenderer) loadingScreenRenderer->AboutToOpen(loadingScreen);
}

void LoadingScreenPosterRendererUIExtra::AboutToClose(LoadingScreen& loadingScreen) {
  if (loadingScreenRenderer) loadingScreenRenderer->AboutToClose(loadingScreen);
}

void LoadingScreenPosterRendererUIExtra::CloseComplete(LoadingScreen& loadingScreen) {
  if (loadingScreenRenderer) loadingScreenRenderer->CloseComplete(loadingScreen);
  DestroyRenderer();
}

void LoadingScreenPosterRendererUIExtra::SetVisibleState(LoadingScreenVisibleState visibleState) {
  if (loadingScreenRenderer) loadingScreenRenderer->SetVisibleState(visibleState);
}

void LoadingScreenPosterRendererUIExtra::DestroyRenderer() {
  const Ref<LoadingScreenPosterRenderer> renderer = std::exchange(loadingScreenRenderer, nullptr);
  if (!renderer) return;
  renderer->CleanupForDestroy();
  Destroy(renderer->Owner());
}

}  // namespace lumaro
