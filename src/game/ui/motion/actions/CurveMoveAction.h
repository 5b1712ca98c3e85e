#pragma once
#include "game/ui/motion/CurvedWay.h"
#include "game/ui/motion/actions/UIAnimMotionAction.h"

namespace lumaro {

// Flies the target from one object to another in an arc.
class CurveMoveAction final : public UIAnimMotionAction {
 public:
  Ref<Transform> from, to;
  AnimationCurve curve{{{0, 0, 1, 1}, {1, 1, 1, 1}}}, curve2 = curve;  // to the left, in shares of the distance
  bool randomBetween = false;                                          // the two curves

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
