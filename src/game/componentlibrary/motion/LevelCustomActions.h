#pragma once
#include "game/ui/motion/custom/NumberCustomActions.h"

// Custom actions for ranks and levels.
namespace lumaro {

class RankInterpolateNumberCustomAction final : public NumberCustomAction {  // -1: no rank yet
 public:
  void PerformAction(float easedValue) override;

 private:
  void ShowNumber(int number) override;

 public:
  using Authored = Fields<NumberCustomAction>;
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
class StyleLevelFillCustomAction final : public UIAnimCustomActionComponent {
 public:
  int levelFrom = 0, levelTo = 0;
  float ConvertLevelToFillAmount(float level) const;
  void SetLevel(float level) {
    if (fill) fill->SetFillAmount(ConvertLevelToFillAmount(level));
  }
  void PrepareState() override { SetLevel(static_cast<float>(levelFrom)); }
  void PerformAction(float easedValue) override;

 private:
  Ref<Image> fill;
  std::vector<float> fillFractionPerLevel;  // index 0 is level 0

 public:
  using Authored =
      Fields<UIAnimCustomActionComponent, &StyleLevelFillCustomAction::levelFrom, &StyleLevelFillCustomAction::levelTo,
             &StyleLevelFillCustomAction::fill, &StyleLevelFillCustomAction::fillFractionPerLevel>;
};

}  // namespace lumaro
