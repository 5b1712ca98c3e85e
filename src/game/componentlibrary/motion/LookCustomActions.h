#pragma once
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/motion/custom/BlendCustomAction.h"

// Custom actions that change transparency and colours.
namespace lumaro {

class CanvasGroupFadeCustomAction final : public BlendCustomAction<float> {
 public:
  void SetCanvasGroup(const Ref<CanvasGroup>& group) { canvasGroup = group; }
  void SetAlpha(float alpha) {
    if (canvasGroup) canvasGroup->SetAlpha(alpha);
  }

 private:
  void Show(float alpha) override { SetAlpha(alpha); }
  Ref<CanvasGroup> canvasGroup;

 public:
  using Authored = Fields<BlendCustomAction<float>, &CanvasGroupFadeCustomAction::canvasGroup>;
};

class ChangeColorCustomAction final : public BlendCustomAction<Color> {
  void Show(Color color) override {
    if (image) image->SetTint(color);
  }
  Ref<Image> image;

 public:
  using Authored = Fields<BlendCustomAction<Color>, &ChangeColorCustomAction::image>;
};

// Starts with the text's current colour.
class RichText_TextColorCustomAction final : public UIAnimCustomActionComponent {
 public:
  void CacheValues() override {
    if (txt) fromColor = txt->Tint();
  }
  void ResetToCache() override {
    if (txt) txt->SetTint(fromColor);
  }
  void PerformAction(float easedValue) override {
    if (txt) txt->SetTint(Along(fromColor, toColor, std::clamp(easedValue, 0.0f, 1.0f)));
  }

 private:
  Ref<Label> txt;
  Color toColor, fromColor;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &RichText_TextColorCustomAction::txt,
                          &RichText_TextColorCustomAction::toColor>;
};

}  // namespace lumaro
