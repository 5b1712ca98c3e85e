#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/ui/Layout.h"

namespace lumaro {

// Moves each of its children over the child with the same index of another object.
class FixedLayout final : public Component {
 public:
  void ApplyLayout();
  void OnUpdate() override { ApplyLayout(); }

 private:
  void AlignRectTransform(RectTransform& child, const RectTransform& target) const;
  Ref<RectTransform> targetsParent;
  bool useTargetSize = true, useTargetPivot = true, useTargetScale = true, useTargetRotation = true;

 public:
  using Authored = Fields<Component, &FixedLayout::targetsParent, &FixedLayout::useTargetSize,
                          &FixedLayout::useTargetPivot, &FixedLayout::useTargetScale, &FixedLayout::useTargetRotation>;
};

// Copies the position and size of another rectangle, once or all the time.
class MatchRectTransformElement final : public Component {
 public:
  void Match();
  void OnCreated() override {
    if (onAwake) Match();
  }
  void OnStarted() override {
    if (onStart) Match();
  }
  void OnEnabled() override {
    if (onEnable) Match();
  }
  void OnUpdate() override {
    if (onChanged) Match();
  }

 private:
  bool onAwake = false, onStart = true, onEnable = true, onChanged = false;
  bool matchPosition = true, matchWidth = true, matchHeight = true;
  Ref<RectTransform> source, toMatch;

 public:
  using Authored = Fields<
      Component, &MatchRectTransformElement::onAwake, &MatchRectTransformElement::onStart,
      &MatchRectTransformElement::onEnable, &MatchRectTransformElement::onChanged,
      &MatchRectTransformElement::matchPosition, &MatchRectTransformElement::matchWidth,
      &MatchRectTransformElement::matchHeight, &MatchRectTransformElement::source, &MatchRectTransformElement::toMatch>;
};

// Requests a height that is a share of another rectangle's width, or a width that is a share of its height.
class AspectRatioFitterLayoutElement final : public Component, public ILayoutSource {
 public:
  using Needs = RectTransform;
  enum class AspectMode { None, WidthControlsHeight, HeightControlsWidth };
  AxisSize Width() const override {
    return {-1, target && aspectMode == AspectMode::HeightControlsWidth ? target->Rect().height * ratio : -1, -1};
  }
  AxisSize Height() const override {
    return {-1, target && aspectMode == AspectMode::WidthControlsHeight ? target->Rect().width * ratio : -1, -1};
  }
  void OnLateUpdate() override;

 private:
  AspectMode aspectMode = AspectMode::None;
  float ratio = 1;
  Ref<RectTransform> target;
  Vec2 seenSize;

 public:
  using Authored = Fields<Component, &AspectRatioFitterLayoutElement::aspectMode,
                          &AspectRatioFitterLayoutElement::ratio, &AspectRatioFitterLayoutElement::target>;
};

// Sets the number of columns of the grid on its object. The cells fill the width and keep their proportions.
class LayoutGridCellStretch final : public Component {
 public:
  void UpdateCellSize();
  void OnStarted() override { UpdateCellSize(); }
  void OnRectChanged() override { UpdateCellSize(); }

 private:
  float minWidth = 0;  // smallest width of a cell; below 1: the width in the template
  int minColumns = 1, maxColumns = 3;

 public:
  using Authored = Fields<Component, &LayoutGridCellStretch::minWidth, &LayoutGridCellStretch::minColumns,
                          &LayoutGridCellStretch::maxColumns>;
};

}  // namespace lumaro
