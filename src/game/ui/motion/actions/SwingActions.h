#pragma once
#include "game/ui/motion/UIAnimAction.h"

// What shakes the target of a step and leaves it where it was.
namespace lumaro {

class UIAnimSwingAction : public UIAnimAction {
 public:
  enum class ControlTypes { Position, Scale, Rotation };
  ControlTypes Control = ControlTypes::Position;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap&) override {}  // it begins where it is
  void Perform(float time, Sequence& sequence) override;

 protected:
  virtual Tween MakeTween() = 0;
  virtual EaseKind StretchEase() const = 0;  // of each swing
  Vec3 Read() const;
  void Write(const Vec3& value);

 public:
  using Authored = Fields<UIAnimAction, &UIAnimSwingAction::Control>;
};

// Knocked to one side, it swings out.
class UIAnimPunchAction final : public UIAnimSwingAction {
 public:
  Vec3 Amount;           // units, shares of its size, or degrees
  int Vibrato = 1;       // swings a second
  float Elasticity = 1;  // how far it swings to the other side
  EaseKind Ease = EaseKind::InOutQuad;

 private:
  Tween MakeTween() override;
  EaseKind StretchEase() const override { return Ease; }

 public:
  using Authored = Fields<UIAnimSwingAction, &UIAnimPunchAction::Amount, &UIAnimPunchAction::Vibrato,
                          &UIAnimPunchAction::Elasticity, &UIAnimPunchAction::Ease>;
};

// Thrown about by chance, differently each time the animation is made.
class UIAnimShakeAction final : public UIAnimSwingAction {
 public:
  enum class ValueTypes { Combined, Individual };                      // one strength for all axes, or one for each
  enum class IntensityTypes { Default, DefaultReverse, CustomCurve };  // it fades, grows, or follows the curve
  ValueTypes Values = ValueTypes::Combined;
  float Strength = 1;
  Vec3 Strengths{1, 1, 1};
  int Vibrato = 10;       // swings a second
  float Randomness = 90;  // degrees
  IntensityTypes Intensity = IntensityTypes::Default;
  AnimationCurve IntensityCurve;

  struct Swings {
    std::vector<Vec3> ends;  // from where it was; the last one is there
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
