/*
 * Swings the position, scale or rotation of a step's target and brings it back. Cache stores the
 * way back, then Perform puts the tween from MakeTween into the sequence. Read and Write choose
 * the property by Control, so the rest handles it as a plain Vec3. A shake is first worked out as
 * offsets with a time for each, and MakeTween then adds the target's current value.
 */
#include "game/ui/motion/actions/SwingActions.h"

#include <numbers>

#include "engine/app/Random.h"
#include "engine/tween/Tweens.h"

namespace lumaro {

Vec3 UIAnimSwingAction::Read() const {
  const TransformHelper& target = Step().TargetTransform;
  return Control == ControlTypes::Position ? target.LocalPosition()
         : Control == ControlTypes::Scale
             ? target.LocalScale()
             : target.LocalRotation();
}

void UIAnimSwingAction::Write(const Vec3& value) {
  TransformHelper& target = Step().TargetTransform;
  if (Control == ControlTypes::Position) target.SetLocalPosition(value);
  else if (Control == ControlTypes::Scale) target.SetLocalScale(value);
  else target.SetLocalRotation(value);
}

void UIAnimSwingAction::Cache(ObjectActionMap& resetMap) {
  if (!Target()) return;
  const std::string_view tag =
      Control == ControlTypes::Position ? LocalPositionTag
      : Control == ControlTypes::Scale
          ? LocalScaleTag
          : LocalRotationTag;
  // Read runs once, when this callback is built, so the reset writes the value from the time of
  // Cache, however far a swing has got.
  Register(resetMap, tag, {this, [this, original = Read()] { Write(original); }});
}

void UIAnimSwingAction::Perform(float time, Sequence& sequence) {
  if (!Target()) return;
  Tween tween = MakeTween();
  sequence.Insert(time, SetStepSettings(tween, StretchEase()));
}

Tween UIAnimPunchAction::MakeTween() {
  Transform& target = *Target()->Transform();
  auto* punch =
      Control == ControlTypes::Position ? &PunchPosition
      : Control == ControlTypes::Scale
          ? &PunchScale
          : &PunchRotation;
  return punch(target, Amount, Step().Duration, Vibrato, Elasticity);
}

// ---- Shaking

Tween UIAnimShakeAction::MakeTween() {
  Swings swings = Shake(Step().Duration);
  const Vec3 origin = Read();
  // Write sets absolute values: with x at 10, an offset of 2 becomes 12. The last offset is 0,
  // which brings the target back.
  for (Vec3& end : swings.ends) end = end + origin;
  return ValueThrough(Func<Vec3>(this, &UIAnimShakeAction::Read), Callback<Vec3>(this, &UIAnimShakeAction::Write),
                      std::move(swings.ends), std::move(swings.seconds));
}

UIAnimShakeAction::Swings UIAnimShakeAction::Shake(float duration) const {
  return Intensity == IntensityTypes::CustomCurve ? ShakeByCurve(duration) : ShakeByDecay(duration);
}

UIAnimShakeAction::Swings UIAnimShakeAction::ShakeByDecay(float duration) const {
  // Leaves room for one real swing and the way back, even when Vibrato times duration is below 2.
  const int count = std::max(2, TruncToInt(static_cast<float>(Vibrato) * duration));
  Swings swings{std::vector<Vec3>(count), {}};
  // Later swings take longer, and together they fill the duration: 5 swings in 0.5 seconds take
  // 1/30, 2/30 and so on up to 5/30.
  for (int k = 0; k < count; ++k)
    swings.seconds.push_back(duration * 2 * static_cast<float>(k + 1) / static_cast<float>(count * (count + 1)));

  const bool individual = Values == ValueTypes::Individual;
  Vec3 strength = individual ? Strengths : Vec3(Strength, Strength, Strength);
  float magnitude = individual ? strength.Length() : Strength, angle = Random::Range(0.0f, 360.0f);
  // Strength 1 and 5 swings give 1, 0.8, 0.6 and 0.4; the loop leaves the last end at 0.
  const float decay = magnitude / static_cast<float>(count);
  for (int k = 0; k < count - 1; ++k) {
    const int index = Intensity == IntensityTypes::DefaultReverse ? count - 2 - k : k;
    if (index > 0) angle += Random::Range(-Randomness, Randomness) - 180;
    swings.ends[index] = SwingTo(angle, magnitude, strength);
    magnitude -= decay;
    // Otherwise SwingTo would limit each axis by the full strength while the swings fade.
    if (individual && strength.Length() > magnitude) strength = Normalized(strength) * magnitude;
  }
  return swings;
}

UIAnimShakeAction::Swings UIAnimShakeAction::ShakeByCurve(float duration) const {
  const int count = std::max(2, TruncToInt(static_cast<double>(Vibrato) * duration));
  Swings swings{std::vector<Vec3>(count), std::vector<float>(count, duration / static_cast<float>(count))};
  const Vec3 strength = Values == ValueTypes::Individual ? Strengths : Vec3(Strength, Strength, Strength);
  const float magnitude = Values == ValueTypes::Individual ? strength.Length() : Strength;
  float angle = Random::Range(0.0f, 360.0f);
  for (int index = 0; index < count - 1; ++index) {
    // Half a turn, give or take Randomness, leads roughly to the other side: 90 gives -270 to -90
    // degrees.
    if (index > 0) angle += Random::Range(-Randomness, Randomness) - 180;
    swings.ends[index] = SwingTo(
        angle, magnitude * IntensityCurve.Evaluate(static_cast<float>(index) / static_cast<float>(count)), strength);
  }
  return swings;
}

Vec3 UIAnimShakeAction::SwingTo(float angle, float magnitude, Vec3 strength) const {
  const float radians = angle * std::numbers::pi_v<float> / 180;
  Vec3 swing{std::cos(radians) * magnitude, std::sin(radians) * magnitude, 0};
  // It shakes only in two dimensions.
  if (Values == ValueTypes::Combined && Control != ControlTypes::Rotation) return swing;
  swing = Quat::Euler({0, Random::Range(-Randomness, Randomness), 0}) * swing;
  if (Values == ValueTypes::Combined) return swing;
  for (float Vec3::* axis : {&Vec3::x, &Vec3::y, &Vec3::z}) {
    const float length = swing.Length();
    // A length above the limit cannot be 0, so the division holds. Strengths of 3, 4, 0 turn a
    // swing of 5, 0, 0 into 3, 0, 0.
    if (length > std::abs(strength.*axis)) swing.*axis = strength.*axis * swing.*axis / length;
  }
  return swing;
}

}  // namespace lumaro
