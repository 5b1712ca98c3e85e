#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

// The base of a component that moves centred content above the keyboard and back.
class ResponsiveToKeyboard : public Component {
 public:
  void RefreshVerticalPosition(bool forced, bool instantly);

  void OnStarted() override;
  void OnEnabled() override;
  void OnLateUpdate() override { RefreshVerticalPosition(/*forced=*/false, /*instantly=*/false); }

 protected:
  virtual RectTransform* GetRootUiTransform() = 0;  // must be as high as the screen
  Ref<RectTransform> keyboardOffsetContent;

 private:
  Task<> MoveTo(float targetY);
  void SetContentY(float y);

  float keyboardOffsetY = 0;  // the keyboard may cover this height of the content
  float lerpSpeedPixelsPerSecond = 1200;
  Ref<RectTransform> rootUiTransform;
  float keyboardInitialAnchorY = 0;
  float lastKeyboardHeightRatio = 0;
  TaskHandle lerpRoutine;

 public:
  using Authored = Fields<Component, &ResponsiveToKeyboard::keyboardOffsetContent,
                          &ResponsiveToKeyboard::keyboardOffsetY, &ResponsiveToKeyboard::lerpSpeedPixelsPerSecond>;
};

}  // namespace lumaro
