#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"

// Keeps text fields visible while a phone's keyboard covers the lower part of the screen.
namespace lumaro {

namespace KeyboardHeightUtils {
// Pixels. With includeInput, the height includes the keyboard's own text line, if the system reports it.
int GetKeyboardHeight(bool includeInput);
float GetKeyboardHeightRatio(bool includeInput);  // fraction of the screen's height, 0 to 1
}  // namespace KeyboardHeightUtils

// Sets the height of a spacer to the height of the rectangle's part that the keyboard covers.
// It updates for a short time after the input field has gained or lost the focus.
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

  Ref<RectTransform> negateHeightOfRect;  // optional; the keyboard may cover this height
  Ref<InputField> inputField;
  float lastKeyboardHeightRatio = -1;
  std::optional<double> lastTimeFocusChanged;

 public:
  using Authored = Fields<Component, &AdjustRectToKeyboardHeight::toChange,
                          &AdjustRectToKeyboardHeight::negateHeightOfRect, &AdjustRectToKeyboardHeight::inputField>;
};

// The same, but the height of the spacer changes gradually.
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

// The base of a component that moves centred content above the keyboard and back. The game does not use it.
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
