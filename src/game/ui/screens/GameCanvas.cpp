#include "game/ui/screens/GameCanvas.h"

#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/app/lifecycle/AppState.h"

namespace lumaro {

void GameCanvas::OnCreated() {
  // In the template the camera is below the canvas. It must be moved, because it would otherwise move with the canvas.
  if (uiCamera) uiCamera->Placement()->SetParent(Placement()->Parent());
  UICanvas::OnCreated();
}

void GameCanvas::CreateLayers() {
  flyingElementsLayer = CreateLayer("FlyingElements", SortOrder_FlyingElements, /*constrainedInSafeRegion=*/true);
  tutorialLayer = CreateLayer("Tutorial", SortOrder_TutorialOverlay, /*constrainedInSafeRegion=*/false);
  UICanvas::CreateLayers();
}

bool GameCanvas::ScreenSpaceRenderMode() const { return Canvas().Mode() == CanvasMode::Overlay; }

void GameCanvas::SetScreenSpaceRenderMode(bool overlay) {
  if (ScreenSpaceRenderMode() == overlay) return;
  Canvas().SetMode(overlay ? CanvasMode::Overlay : CanvasMode::Camera);
  Canvas().SetViewCamera(uiCamera);
  if (uiCamera) uiCamera->SetEnabled(!overlay);
  Placement()->SetPosition({});
}

bool GameCanvas::UICameraPerspectiveEnabled() const { return uiCamera && !uiCamera->orthographic; }

void GameCanvas::SetUICameraPerspectiveEnabled(bool enabled) {
  if (uiCamera) uiCamera->orthographic = !enabled;
}

void GameCanvas::SetCameraBGOpaque(bool opaque) {
  if (uiCamera) uiCamera->clear = opaque ? CameraClear::ColorAndDepth : CameraClear::DepthOnly;
}

Vec3 GameCanvas::ScreenToWorldPoint(Vec3 screenPosition) const {
  return ScreenSpaceRenderMode() || !uiCamera ? screenPosition : uiCamera->ScreenToWorldPoint(screenPosition);
}

void GameCanvas::DestroyAllForRestart() {
  for (const Ref<UIScreen>& screen : std::vector(screens)) {
    if (!screen || screen->Placement()->Parent() == TransitionLayer().get()) continue;
    std::erase(screens, screen);
    Destroy(screen->Owner());
  }
  // A screen is missing in `screens` if an error has ended its set-up. It would lie in front of the next session.
  for (const Ref<RectTransform>& layer :
       {HudLayer(), BottomLayer(), TopLayer(), DialogLayer(), tutorialLayer, flyingElementsLayer})
    for (Transform* child : layer->Children()) Destroy(child->Owner());
  ClearAllDialogEntries();
}

void GameCanvas::OnAppQuit() { ApplicationRunningState::SetApplicationIsRunning(false); }

}  // namespace lumaro
