#pragma once
#include "game/ui/screens/UICanvas.h"

namespace lumaro {

// The canvas with all screens of the game, and its camera.
class GameCanvas final : public UICanvas {
 public:
  static constexpr int SortOrder_FlyingElements = 2500, SortOrder_TutorialOverlay = 3100;

  const Ref<Camera>& UICamera() const { return uiCamera; }
  // The layer for flying coins.
  const Ref<RectTransform>& FlyingElementsLayer() const { return flyingElementsLayer; }
  const Ref<RectTransform>& TutorialLayer() const { return tutorialLayer; }  // above all other layers

  bool ScreenSpaceRenderMode() const;  // true: the canvas is drawn over the picture, without the camera
  void SetScreenSpaceRenderMode(bool overlay);
  bool UICameraPerspectiveEnabled() const;
  void SetUICameraPerspectiveEnabled(bool enabled);
  void SetCameraBGOpaque(bool opaque);  // false: the scene behind the canvas is visible
  Vec3 ScreenToWorldPoint(Vec3 screenPosition) const;

  void DestroyAllForRestart();  // destroys everything except the loading screen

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
