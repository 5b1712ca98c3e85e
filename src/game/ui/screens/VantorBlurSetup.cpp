#include "game/ui/screens/VantorBlurSetup.h"

#include "engine/ui/CanvasGroup.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
#include "game/ui/screens/UISafeRegionClampableElement.h"

namespace lumaro {

void VantorBlurSetup::OnInjected() {
  Settings.BlurPasses = 1;
  Settings.BlurRadius = 1;  // whole pixels, which a pattern of sample points needs to be even
  Settings.DisposeOfAdditionalBlurrers = false;
}

Camera* VantorBlurSetup::GetCamera() {
  Camera* ui = gameCanvas->UICamera().get();
  if (!gameCanvas->ShouldUse3dSceneForBgBlur()) return ui;
  Camera* lastOfScene = ui;
  for (Camera* camera : Camera::All())
    if (camera->order < ui->order) lastOfScene = camera;
  return lastOfScene;
}

Canvas* VantorBlurSetup::GetCanvas() { return &gameCanvas->Canvas(); }

void VantorBlurSetup::SetupBlurObject(SceneObject& blurredImage) {
  auto* group = blurredImage.AddComponent<CanvasGroup>();
  group->blocksRaycasts = group->interactable = false;
  auto* edges = engineFactory->AddComponent<UISafeRegionClampableElement>(blurredImage);
  edges->ClampToTop = edges->ClampToLeft = edges->ClampToRight = edges->ClampToBottom = true;
}

}  // namespace lumaro
