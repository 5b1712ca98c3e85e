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

}  // namespace lumaro
