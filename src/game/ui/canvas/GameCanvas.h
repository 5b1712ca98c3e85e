#pragma once
#include "game/ui/canvas/UICanvas.h"

namespace lumaro {

// The game's one canvas, with the camera that shows it.
class GameCanvas final : public UICanvas {
 public:
  static constexpr int SortOrder_FlyingElements = 2500, SortOrder_TutorialOverlay = 3100;

  const Ref<Camera>& UICamera() const { return uiCamera; }
  // coins on their way to the purse
  const Ref<RectTransform>& FlyingElementsLayer() const { return flyingElementsLayer; }
  const Ref<RectTransform>& TutorialLayer() const { return tutorialLayer; }  // above everything

  bool ScreenSpaceRenderMode() const;  // over the picture, without the camera
  void SetScreenSpaceRenderMode(bool overlay);
  bool UICameraPerspectiveEnabled() const;
  void SetUICameraPerspectiveEnabled(bool enabled);
  void SetCameraBGOpaque(bool opaque);  // false: the scene behind shows through
  Vec3 ScreenToWorldPoint(Vec3 screenPosition) const;

  void DestroyAllForRestart();  // all but the loading screen

  void OnCreated() override;
  void OnAppQuit() override;

 protected:
  void CreateLayers() override;

 private:
  Ref<Camera> uiCamera;
  Ref<RectTransform> flyingElementsLayer, tutorialLayer;

 public:
  using Authored = Fields<UICanvas, &GameCanvas::uiCamera>;
};

}  // namespace lumaro
