#pragma once
#include "engine/ui/Image.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/custom/BlendCustomAction.h"

// Custom actions for numbers that count up and bars that fill.
namespace lumaro {

class NumberCustomAction : public BlendCustomAction<float> {
 public:
  Callback<float> Changed;  // can be null
  float Value() const { return value; }
  void SetValue(float number) { Show(number); }

 protected:
  Ref<SwayText> text;
  virtual void ShowNumber(int number) = 0;

 private:
  void Show(float number) override;
  float value = 0;

 public:
  using Authored = Fields<BlendCustomAction<float>, &NumberCustomAction::text>;
};

// Inserts the number into the text's translation, at the placeholder "value".
class InterpolateNumberCustomAction final : public NumberCustomAction {
 public:
  void OnInjected() override { SetupReplacer(); }
  void PrepareState() override;

 private:
  void SetupReplacer();
  void ShowNumber(int number) override;
  bool replace = true;  // true: the translation has no such placeholder, so the text is only the number

 public:
  using Authored = Fields<NumberCustomAction>;
};

class RankInterpolateNumberCustomAction final : public NumberCustomAction {  // -1: no rank yet
 public:
  void PerformAction(float easedValue) override;

 private:
  void ShowNumber(int number) override;

 public:
  using Authored = Fields<NumberCustomAction>;
};

class ImageFillCustomAction final : public BlendCustomAction<float> {
 public:
  Signal<float> OnFractionChanged;  // not fired by PrepareState
  void SetFill(float fillAmount);
  void PrepareState() override {
    if (image) image->SetFillAmount(from);
  }

 private:
  void Show(float fillAmount) override { SetFill(fillAmount); }
  Ref<Image> image;

 public:
  using Authored = Fields<BlendCustomAction<float>, &ImageFillCustomAction::image>;
};

// Shows a text such as "3/10" and a bar with the same fraction.
class SetStyleValueCustomAction final : public UIAnimCustomActionComponent {
 public:
  int valueFrom = 0, valueTo = 0, min = 0, max = 0;
  void Setup(int value, int minVal, int maxVal);
  void PrepareState() override { SetValue(static_cast<float>(valueFrom)); }
  void PerformAction(float easedValue) override;

 private:
  void SetValue(float value);
  Ref<SwayText> text;
  Ref<ImageFillCustomAction> fillAction;

 public:
  using Authored =
      Fields<UIAnimCustomActionComponent, &SetStyleValueCustomAction::valueFrom, &SetStyleValueCustomAction::valueTo,
             &SetStyleValueCustomAction::min, &SetStyleValueCustomAction::max, &SetStyleValueCustomAction::text,
             &SetStyleValueCustomAction::fillAction>;
};

// A bar with a mark for each level. The distances between the marks can differ.
class StyleLevelFillCustomAction final : public BlendCustomAction<float> {
 public:
  float ConvertLevelToFillAmount(float level) const;

 private:
  void Show(float level) override {
    if (fill) fill->SetFillAmount(ConvertLevelToFillAmount(level));
  }
  Ref<Image> fill;
  std::vector<float> fillFractionPerLevel;  // index 0 is level 0

 public:
  using Authored = Fields<BlendCustomAction<float>, &StyleLevelFillCustomAction::fill,
                          &StyleLevelFillCustomAction::fillFractionPerLevel>;
};

}  // namespace lumaro
