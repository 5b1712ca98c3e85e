#pragma once
#include "engine/scene/RectTransform.h"
#include "game/ui/motion/custom/BlendCustomAction.h"
#include "game/ui/motion/custom/MoveCurveCustomAction.h"

// Custom actions that move, rotate or scale an object, or change its parent.
namespace lumaro {

class LerpPivotCustomAction final : public BlendCustomAction<Vec2> {
  void Show(Vec2 pivot) override {
    if (target) target->SetPivot(pivot);
  }
  Ref<RectTransform> target;

 public:
  using Authored = Fields<BlendCustomAction<Vec2>, &LerpPivotCustomAction::target>;
};

class LerpScaleCustomAction final : public BlendCustomAction<Vec3> {
  void Show(Vec3 scale) override {
    if (scaleTransform) scaleTransform->SetLocalScale(scale);
  }
  Ref<Transform> scaleTransform;

 public:
  using Authored = Fields<BlendCustomAction<Vec3>, &LerpScaleCustomAction::scaleTransform>;
};

// Moves the target between two local positions. x and y each have their own curve. CacheValues already puts the target
// at the start.
class MoveTransformCustomAction final : public BlendCustomAction<Vec3> {
 public:
  void Setup(Vec3 start, Vec3 end, const Ref<Transform>& moved);
  void CacheValues() override { Show(from); }
  void PerformAction(float easedValue) override;

 private:
  void Show(Vec3 position) override {
    if (target) target->SetLocalPosition(position);
  }
  AnimationCurve XCurve{{{0, 0, 0, 0}, {1, 1, 0, 0}}}, YCurve = XCurve;
  Ref<Transform> target;

 public:
  using Authored = Fields<BlendCustomAction<Vec3>, &MoveTransformCustomAction::XCurve,
                          &MoveTransformCustomAction::YCurve, &MoveTransformCustomAction::target>;
};

class MoveToTransformCustomAction final : public MoveBetweenTransforms {
  void Measure() override;
  void PutAtStart() override { SetTransform(posFrom); }
  void Move(float easedValue) override;
  AnimationCurve XCurve{{{0, 0, 1, 1}, {1, 1, 1, 1}}}, YCurve = XCurve;
  Vec3 posFrom, posTo;

 public:
  using Authored =
      Fields<MoveBetweenTransforms, &MoveToTransformCustomAction::XCurve, &MoveToTransformCustomAction::YCurve>;
};

// Moves the target by the distance between two rectangles, either away from its position or back to it.
class MoveRelativeCustomAction final : public UIAnimCustomActionComponent {
 public:
  void CacheValues() override {
    if (!onlyCacheWhenPlay) PerformCache();
  }
  void PrepareState() override {
    if (cached) SetTransform(fromPos);
  }
  void PerformAction(float easedValue) override;
  void ResetToCache() override {
    if (std::exchange(cached, false)) SetTransform(toPos);
  }

 private:
  void PerformCache();
  void SetTransform(Vec3 position) {
    if (target) target->SetLocalPosition(position);
  }
  Ref<RectTransform> fromRect, toRect, target;
  bool animateOut = false;
  bool onlyCacheWhenPlay = false;  // measures when the step starts, for objects that a layout group places late
  bool cached = false;
  Vec3 fromPos, toPos;

 public:
  using Authored =
      Fields<UIAnimCustomActionComponent, &MoveRelativeCustomAction::fromRect, &MoveRelativeCustomAction::toRect,
             &MoveRelativeCustomAction::target, &MoveRelativeCustomAction::animateOut,
             &MoveRelativeCustomAction::onlyCacheWhenPlay>;
};

class RotateCustomAction final : public MeasuredCustomAction {
 public:
  Ref<Transform> target;
  void SetTargetOffset(Vec3 degrees) { offset = degrees; }

 private:
  void Measure() override;
  void PutAtStart() override { SetTransform(rotFrom); }
  void Move(float easedValue) override { SetTransform(Along(rotFrom, rotTo, std::clamp(easedValue, 0.0f, 1.0f))); }
  void SetTransform(Vec3 degrees) {
    if (target) target->SetRotation(Quat::Euler(degrees));
  }
  Vec3 offset, offset2;        // degrees, relative to the current rotation
  bool randomBetween = false;  // true: selects a random value between the two offsets
  Vec3 rotFrom, rotTo;

 public:
  using Authored = Fields<MeasuredCustomAction, &RotateCustomAction::target, &RotateCustomAction::offset,
                          &RotateCustomAction::randomBetween, &RotateCustomAction::offset2>;
};

// Changes the target's rectangle from the rectangle of one object to that of another.
class LerpToRectTransform final : public UIAnimCustomActionComponent {
 public:
  void Setup(const Ref<RectTransform>& start, const Ref<RectTransform>& end, const Ref<RectTransform>& moved);
  void PrepareState() override { PerformAction(resetToEnd ? 1 : 0); }
  void PerformAction(float easedValue) override;

 private:
  Ref<RectTransform> from, to, target;
  bool resetToEnd = false;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &LerpToRectTransform::from, &LerpToRectTransform::to,
                          &LerpToRectTransform::target, &LerpToRectTransform::resetToEnd>;
};

// Changes the target's parent. Its position on the screen stays the same.
class SetParentCustomAction final : public UIAnimCustomActionComponent {
 public:
  Ref<Transform> target, parent;

  void CacheValues() override {
    if (target) originalParent = target->Parent();
  }
  void PrepareState() override { SetParent(originalParent); }
  void PerformAction(float) override { SetParent(parent); }

 private:
  void SetParent(const Ref<Transform>& wanted) {
    if (target && target->Parent() != wanted) target->SetParent(wanted);
  }
  Ref<Transform> originalParent;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &SetParentCustomAction::target, &SetParentCustomAction::parent>;
};

}  // namespace lumaro
