/*
 * Works out where the rotate, fly, move and resize actions start and end, and writes values on the
 * way. Cache has to run first, because Prepare and Perform use the positions and sizes that it
 * stores. If an object that it measured moves later, this has no effect until the next Cache.
 */
#include "game/ui/motion/actions/TransformActions.h"

#include "core/math/With.h"
#include "engine/tween/Along.h"

namespace lumaro {

Vec3 UIAnimRotateAction::Away() const {
  // With an original of 10 and a relative Rotation of 90, InFrom starts at -80 and OutTo ends at
  // 100, so both turn by +90.
  if (RotationMode == RotationModes::Absolute || Direction == StepDirections::FromCurrent) return Rotation;
  // the target turns in the same direction when it appears and when it leaves
  return Direction == StepDirections::InFrom ? original - Rotation : original + Rotation;
}

void UIAnimMoveBetweenAction::Cache(ObjectActionMap& resetMap) {
  if (!CanRun()) return;
  originalPosition = Step().TargetTransform.LocalPosition();
  Register(resetMap, LocalPositionTag, {this, &UIAnimMoveBetweenAction::ResetPosition});
  startPosition = Step().TargetTransform.LocalPositionOf(*from);
  targetPosition = Step().TargetTransform.LocalPositionOf(*to);
}

void UIAnimMoveBetweenAction::Prepare(ObjectActionMap& preparationMap) {
  if (CanRun()) Register(preparationMap, LocalPositionTag, {this, &UIAnimMoveBetweenAction::PreparePosition});
}

void UIAnimMoveBetweenAction::Perform(float time, Sequence& sequence) {
  if (!CanRun()) return;
  Tween tween = Progress({this, &UIAnimMoveBetweenAction::Move});
  sequence.Insert(time, SetStepSettings(tween, ease));
}

void UIAnimMoveBetweenAction::Move(float share) {
  Step().TargetTransform.SetLocalPosition(Along(startPosition, targetPosition, share));
}

Vec3 UIAnimFlyAction::Away() const {
  // Follows the order of FlyDirections, since Travel is the index. Left with a Distance of 2000
  // takes x from 100 to -1900.
  static constexpr Vec3 kWays[] = {{-1, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
  return Home() + kWays[static_cast<int>(Travel)] * Distance;
}

bool UIAnimMoveToObjectAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  const bool canRun = UIAnimPropertyAction::ValidateAction(validationResults);
  if (canRun && !TargetLocator)
    validationResults.push_back({nullptr, "Missing Target!", "This action requires a target."});
  return canRun;
}

void UIAnimResizeAction::Cache(ObjectActionMap& resetMap) {
  UIAnimPropertyAction::Cache(resetMap);
  if (!PixelPerfect) return;
  // The original value stays unrounded, so a reset restores the exact size.
  start = Round(start);
  goal = Round(goal);
}

void UIAnimResizeAction::Write(const Vec3& size) {
  if (const Ref<RectTransform>& rect = Step().TargetTransform.Rect()) rect->SetSizeDelta(size.xy());
}

Tween UIAnimResizeAction::MakeTween() {
  if (!PixelPerfect) return UIAnimPropertyAction::MakeTween();
  // Rounds each size on the way, since whole numbers at both ends would still allow a width like
  // 101.2 between them.
  return Progress({this, [this, from = start, to = goal](float share) { Write(Round(Along(from, to, share))); }});
}

}  // namespace lumaro
