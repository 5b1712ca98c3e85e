#pragma once
#include "game/ui/motion/UIAnimAction.h"

// Actions that swing or shake the step's target. In the end, it is back in its original state.
namespace lumaro {

class UIAnimSwingAction : public UIAnimAction {
 public:
  enum class ControlTypes { Position, Scale, Rotation };
  ControlTypes Control = ControlTypes::Position;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap&) override {}  // it starts in its current state
  void Perform(float time, Sequence& sequence) override;

 protected:
  virtual Tween MakeTween() = 0;
  virtual EaseKind StretchEase() const = 0;  // the ease of a single swing
  Vec3 Read() const;
  void Write(const Vec3& value);

 public:
  using Authored = Fields<UIAnimAction, &UIAnimSwingAction::Control>;
};

// Pushes the target by Amount. It then swings until it is back.
class UIAnimPunchAction final : public UIAnimSwingAction {
 public:
  Vec3 Amount;           // units, factors or degrees, depending on Control
  int Vibrato = 1;       // swings per second
  float Elasticity = 1;  // how far it swings to the opposite side
  EaseKind Ease = EaseKind::InOutQuad;

 private:
  Tween MakeTween() override;
  EaseKind StretchEase() const override { return Ease; }

 public:
  using Authored = Fields<UIAnimSwingAction, &UIAnimPunchAction::Amount, &UIAnimPunchAction::Vibrato,
                          &UIAnimPunchAction::Elasticity, &UIAnimPunchAction::Ease>;
};

// Shakes the target randomly. The movement is different each time the animation is created.
class UIAnimShakeAction final : public UIAnimSwingAction {
 public:
  enum class ValueTypes { Combined, Individual };  // Combined: the same strength for all axes
  // Default: gets weaker, DefaultReverse: gets stronger.
  enum class IntensityTypes { Default, DefaultReverse, CustomCurve };
  ValueTypes Values = ValueTypes::Combined;
  float Strength = 1;
  Vec3 Strengths{1, 1, 1};
  int Vibrato = 10;       // swings per second
  float Randomness = 90;  // degrees
  IntensityTypes Intensity = IntensityTypes::Default;
  AnimationCurve IntensityCurve;

  struct Swings {
    std::vector<Vec3> ends;  // relative to the original state; the last one is 0
    std::vector<float> seconds;
  };
  Swings Shake(float duration) const;

 private:
  Tween MakeTween() override;
  EaseKind StretchEase() const override { return EaseKind::Linear; }
  Swings ShakeByDecay(float duration) const;
  Swings ShakeByCurve(float duration) const;
  Vec3 SwingTo(float angle, float magnitude, Vec3 strength) const;

 public:
  using Authored =
      Fields<UIAnimSwingAction, &UIAnimShakeAction::Values, &UIAnimShakeAction::Strength, &UIAnimShakeAction::Strengths,
             &UIAnimShakeAction::Vibrato, &UIAnimShakeAction::Randomness, &UIAnimShakeAction::Intensity,
             &UIAnimShakeAction::IntensityCurve>;
};

}  // namespace lumaro
