#pragma once
#include "engine/scene/RectTransform.h"
#include "engine/ui/LayoutElement.h"
#include "game/ui/motion/custom/BlendCustomAction.h"

// Custom actions that change the size of an object.
namespace lumaro {

class ResizeRectCustomAction final : public UIAnimCustomActionComponent {
 public:
  void Setup(const Ref<RectTransform>& start, const Ref<RectTransform>& end, const Ref<RectTransform>& resized);
  void Setup(Vec2 start, Vec2 end);
  void SetRandomLerpValue(float value) { randomLerpValue = value; }  // replaces the random value
  Vec2 From() const { return sizeFrom; }                             // valid after CacheValues
  Vec2 To() const { return sizeTo; }

  void CacheValues() override;
  void PrepareState() override { SetTransform(sizeFrom); }
  void PerformAction(float easedValue) override;

 private:
  Vec2 Resolve(Vec2 authored, const Ref<RectTransform>& example) const;
  void SetTransform(Vec2 size) {
    if (target) target->SetSizeDelta(size);
  }

  Vec2 from, to;                                          // -1: the target's current size
  Ref<RectTransform> fromRectTransform, toRectTransform;  // if set, their size is used instead
  Ref<RectTransform> target;
  bool scaleWithCurve = false, randomBetween = false;  // uses a curve, or a random value between the two curves
  AnimationCurve curve{{{0, 0, 1, 1}, {0.5f, 0.3f, 1, 1}, {1, 0, 1, 1}}},
      curve2{{{0, 0, 1, 1}, {0.5f, -0.3f, 1, 1}, {1, 0, 1, 1}}};
  Vec2 sizeFrom, sizeTo;
  float randomLerpValue = 0;

 public:
  using Authored =
      Fields<UIAnimCustomActionComponent, &ResizeRectCustomAction::from, &ResizeRectCustomAction::to,
             &ResizeRectCustomAction::fromRectTransform, &ResizeRectCustomAction::toRectTransform,
             &ResizeRectCustomAction::target, &ResizeRectCustomAction::scaleWithCurve, &ResizeRectCustomAction::curve,
             &ResizeRectCustomAction::randomBetween, &ResizeRectCustomAction::curve2>;
};

// Changes the size that an object requests from its layout group, so that its neighbours move. -1: the current value.
class ResizeLayoutElementCustomAction final : public UIAnimCustomActionComponent {
 public:
  float widthFrom = -1, heightFrom = -1, widthTo = -1, heightTo = -1;
  Ref<LayoutElement> target;

  void CacheValues() override;
  void PrepareState() override { SetValues(startWidth, startHeight); }
  void PerformAction(float easedValue) override;
  void SetValues(float width, float height);

 private:
  bool useRectSize = false;  // starts with the size of the rectangle
  float startWidth = -1, startHeight = -1;

 public:
  using Authored =
      Fields<UIAnimCustomActionComponent, &ResizeLayoutElementCustomAction::widthFrom,
             &ResizeLayoutElementCustomAction::heightFrom, &ResizeLayoutElementCustomAction::widthTo,
             &ResizeLayoutElementCustomAction::heightTo, &ResizeLayoutElementCustomAction::target,
             &ResizeLayoutElementCustomAction::useRectSize>;
};

}  // namespace lumaro
