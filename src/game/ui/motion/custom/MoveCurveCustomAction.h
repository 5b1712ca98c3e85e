#pragma once
#include "engine/scene/RectTransform.h"
#include "game/ui/motion/CurvedWay.h"
#include "game/ui/motion/custom/MeasuredCustomAction.h"

namespace lumaro {

// The base class for movements between two other objects.
class MoveBetweenTransforms : public MeasuredCustomAction {
 public:
  Ref<Transform> target, from, to;

 protected:
  Vec3 GetPosition(const Ref<Transform>& transform) const {
    return UseLocalPosition ? transform->LocalPosition() : transform->Position();
  }
  void SetTransform(Vec3 position);

 private:
  bool UseLocalPosition = false;

 public:
  using Authored = Fields<MeasuredCustomAction, &MoveBetweenTransforms::target, &MoveBetweenTransforms::from,
                          &MoveBetweenTransforms::to, &MoveBetweenTransforms::UseLocalPosition>;
};

// Moves the target along a curved path. Screens call ForceCache and PerformAction(1) to put it at the end directly.
class MoveCurveCustomAction final : public MoveBetweenTransforms {
 public:
  void SetOffsetLerpValue(float lerpValue) { way.blend = lerpValue; }  // replaces the random value

 private:
  void Measure() override;
  void PutAtStart() override { SetTransform(way.from); }
  void PutBack() override { SetTransform(cachedStartPos); }
  void Move(float easedValue) override { SetTransform(way.At(easedValue, curve, randomBetween ? &curve2 : nullptr)); }
  AnimationCurve curve{{{0, 0, 1, 1}, {0.5f, 0.3f, 1, 1}, {1, 0, 1, 1}}},
      curve2{{{0, 0, 1, 1}, {0.5f, -0.3f, 1, 1}, {1, 0, 1, 1}}};
  bool randomBetween = false;  // true: selects a random path between the two curves
  CurvedWay way;
  Vec3 cachedStartPos;

 public:
  using Authored = Fields<MoveBetweenTransforms, &MoveCurveCustomAction::curve, &MoveCurveCustomAction::randomBetween,
                          &MoveCurveCustomAction::curve2>;
};

}  // namespace lumaro
