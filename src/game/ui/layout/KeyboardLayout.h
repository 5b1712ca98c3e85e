#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"

// Keeps what the player types in view while a phone's keyboard covers the lower part of the screen.
namespace lumaro {

namespace KeyboardHeightUtils {
// In pixels. includeInput adds the keyboard's own text line, once the system knows its height.
int GetKeyboardHeight(bool includeInput);
float GetKeyboardHeightRatio(bool includeInput);  // the share of the screen's height, 0 to 1
}  // namespace KeyboardHeightUtils

// Makes a spacer as high as the part of this rectangle that the keyboard covers.
// It follows the keyboard for a moment after the input field has gained or lost the focus.
class AdjustRectToKeyboardHeight : public Component {
 public:
  using Needs = RectTransform;
  void OnCreated() override;
  void OnUpdate() override;

 protected:
  virtual void SetDesiredHeight(float height);
  Ref<LayoutElement> toChange;  // the spacer

 private:
  static constexpr float DurationAfterFocusChangeToKeepUpdating = 1.5f;  // seconds
  void OnFocusChanged(const std::string&);
  bool ShouldCheckKeyboard() const;

  Ref<RectTransform> negateHeightOfRect;  // optional: the keyboard may cover this much
  Ref<InputField> inputField;
  float lastKeyboardHeightRatio = -1;
  std::optional<double> lastTimeFocusChanged;

 public:
  using Authored = Fields<Component, &AdjustRectToKeyboardHeight::toChange,
                          &AdjustRectToKeyboardHeight::negateHeightOfRect, &AdjustRectToKeyboardHeight::inputField>;
};

// The same, but the spacer grows and shrinks over time.
class AdjustRectToKeyboardHeightAnim final : public AdjustRectToKeyboardHeight {
 public:
  void OnUpdate() override;

 private:
  void SetDesiredHeight(float height) override;

  float lerpDuration = 0.5f;  // seconds
  float startingHeight = 0;
  float desiredHeight = 0;
  double startTime = 0;

 public:
  using Authored = Fields<AdjustRectToKeyboardHeight, &AdjustRectToKeyboardHeightAnim::lerpDuration>;
};

// Base of a component that moves centred content up, clear of the keyboard, and back. The game does not use it.
class ResponsiveToKeyboard : public Component {
 public:
  void RefreshVerticalPosition(bool forced, bool instantly);

  void OnStarted() override;
  void OnEnabled() override;
  void OnLateUpdate() override { RefreshVerticalPosition(/*forced=*/false, /*instantly=*/false); }

 protected:
  virtual RectTransform* GetRootUiTransform() = 0;  // as high as the screen
  Ref<RectTransform> keyboardOffsetContent;

 private:
  Task<> MoveTo(float targetY);
  void SetContentY(float y);

  float keyboardOffsetY = 0;  // the keyboard may cover this much of the content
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
