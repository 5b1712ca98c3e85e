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

}  // namespace lumaro
