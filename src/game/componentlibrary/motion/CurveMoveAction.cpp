/*
 * Moves the step's target along a path that Cache works out once from the two objects. Preparing
 * and performing only read that stored path, so Cache has to run first.
 */
#include "game/componentlibrary/motion/CurveMoveAction.h"

#include "engine/app/Random.h"

namespace lumaro {

void CurveMoveAction::Cache(ObjectActionMap& resetMap) {
  if (!CanRun()) return;
  const Vec3 posFrom = from->Position(), posTo = to->Position();
  const bool reversed = Direction == StepDirections::OutTo, fromHere = Direction == StepDirections::FromCurrent;
  // OutTo swaps the ends. FromCurrent starts where the target is now and still ends at the second
  // object.
  way.from = fromHere ? Step().TargetTransform.Position() : reversed ? posTo : posFrom;
  way.to = reversed ? posFrom : posTo;
  // The same for both directions, so that the target takes the same path back.
  way.left = CurvedWay::LeftOf(posTo - posFrom);
  // Drawn once per Cache, so the path stays the same during a run.
  way.blend = Random::Value();
  Register(resetMap, LocalPositionTag, {this, &CurveMoveAction::PutAtStart});
}

void CurveMoveAction::Prepare(ObjectActionMap& preparationMap) {
  if (CanRun()) Register(preparationMap, LocalPositionTag, {this, &CurveMoveAction::PutAtStart});
}

void CurveMoveAction::Perform(float time, Sequence& sequence) {
  if (!CanRun()) return;
  Tween tween = Progress({this, &CurveMoveAction::DoPerform});
  sequence.Insert(time, SetStepSettings(tween, Ease));
}

}  // namespace lumaro
