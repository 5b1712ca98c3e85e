#include "game/ui/blur/VantorBlurSetup.h"

#include "engine/ui/CanvasGroup.h"
#include "game/ui/EngineFactory.h"
#include "game/ui/canvas/GameCanvas.h"
#include "game/ui/canvas/UISafeRegionClampableElement.h"

namespace lumaro {

void VantorBlurSetup::OnInjected() {
  Settings.BlurPasses = 1;
  Settings.DisposeOfAdditionalBlurrers = false;
}

// During a song the canvas lies over the picture and its own camera sees nothing: the song is what there is to blur.
Camera* VantorBlurSetup::GetCamera() {
  Camera* scene = Camera::Main();
  if (gameCanvas->ScreenSpaceRenderMode()) return scene;
  return scene && gameCanvas->ShouldUse3dSceneForBgBlur() ? scene : gameCanvas->UICamera().get();
}

Canvas* VantorBlurSetup::GetCanvas() { return &gameCanvas->Canvas(); }

void VantorBlurSetup::SetupBlurObject(SceneObject& blurredImage) {
  auto* group = blurredImage.AddComponent<CanvasGroup>();
  group->blocksRaycasts = group->interactable = false;
  auto* edges = engineFactory->AddComponent<UISafeRegionClampableElement>(blurredImage);
  edges->ClampToTop = edges->ClampToLeft = edges->ClampToRight = edges->ClampToBottom = true;
}

}  // namespace lumaro
