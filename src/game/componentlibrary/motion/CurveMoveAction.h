#pragma once
#include "game/ui/motion/CurvedWay.h"
#include "game/ui/motion/actions/UIAnimMotionAction.h"

namespace lumaro {

// Moves the target from one object to another along a curved path.
class CurveMoveAction final : public UIAnimMotionAction {
 public:
  Ref<Transform> from, to;
  // The offset to the left, as a share of the distance.
  AnimationCurve curve{{{0, 0, 1, 1}, {1, 1, 1, 1}}}, curve2 = curve;
  // true: selects a random path between the two curves.
  bool randomBetween = false;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap& preparationMap) override;
  void Perform(float time, Sequence& sequence) override;

 private:
  void PutAtStart() { Step().TargetTransform.SetPosition(way.from); }
  void DoPerform(float share) {
    Step().TargetTransform.SetPosition(way.At(share, curve, randomBetween ? &curve2 : nullptr));
  }
  bool CanRun() const { return Target() && from && to; }
  CurvedWay way;

 public:
  using Authored = Fields<UIAnimMotionAction, &CurveMoveAction::from, &CurveMoveAction::to, &CurveMoveAction::curve,
                          &CurveMoveAction::randomBetween, &CurveMoveAction::curve2>;
};

}  // namespace lumaro
