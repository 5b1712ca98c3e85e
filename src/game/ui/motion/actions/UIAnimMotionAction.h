#pragma once
#include "engine/tween/Tweens.h"
#include "game/ui/motion/UIAnimAction.h"

namespace lumaro {

enum class StepDirections {
  InFrom,      // from the authored value to the original value
  OutTo,       // from the original value to the authored value
  FromCurrent  // from the value at the start of the step to the authored value
};

// Absolute: the authored value itself. Relative: added to the original value. Multiply: multiplied with it.
enum class ChangeModes { Absolute, Relative, Multiply };
template <class T>
T Changed(ChangeModes mode, T value, T original) {
  return mode == ChangeModes::Relative ? value + original : mode == ChangeModes::Multiply ? value * original : value;
}

// The base class of actions that animate from one state to another.
class UIAnimMotionAction : public UIAnimAction {
 public:
  EaseSettings Ease;
  StepDirections Direction = StepDirections::InFrom;

  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override {
    if (Target()) return true;
    validationResults.push_back(
        {nullptr, "No Target!", "This step requires a target object to perform.", ValidationResult::Severities::Error});
    return false;
  }
  using Authored = Fields<UIAnimAction, &UIAnimMotionAction::Ease, &UIAnimMotionAction::Direction>;
};

// Animates one property of the target between two values. When the animation is reset, it restores the original value.
// T is float, Vec3 or Color. Derived classes read and write the property and return the values.
template <class T>
class UIAnimPropertyAction : public UIAnimMotionAction {
 public:
  void Cache(ObjectActionMap& resetMap) override {
    if (!FindTarget()) return;
    original = Read();
    Register(resetMap, tag, {this, &UIAnimPropertyAction::Reset});
    const bool comesIn = Direction == StepDirections::InFrom;
    start = comesIn ? Away() : Home();
    goal = comesIn ? Home() : Away();
  }
  void Prepare(ObjectActionMap& preparationMap) override {
    if (CanRun()) Register(preparationMap, tag, {this, &UIAnimPropertyAction::PutAtStart});
  }
  void Perform(float time, Sequence& sequence) override {
    if (!CanRun()) return;
    Tween tween = MakeTween();
    sequence.Insert(time, SetStepSettings(tween, Ease));
  }

 protected:
  explicit UIAnimPropertyAction(std::string_view tag) : tag(tag) {}
  virtual bool CanRun() const { return Target(); }
  virtual bool FindTarget() { return CanRun(); }  // called by Cache
  virtual T Read() const = 0;
  virtual void Write(const T& value) = 0;
  virtual T Home() const { return original; }  // the original value
  virtual T Away() const = 0;                  // the authored value
  virtual Tween MakeTween() {
    return FromStart(ValueTo(Func<T>(this, &UIAnimPropertyAction::Read),
                             Callback<T>(this, &UIAnimPropertyAction::Write), goal, Step().Duration));
  }
  Tween FromStart(Tween tween) const {
    if (Direction != StepDirections::FromCurrent) tween.From(start);
    return tween;
  }

  T original{}, start{}, goal{};

 private:
  void Reset() { Write(original); }
  void PutAtStart() { Write(start); }
  std::string_view tag;
};

}  // namespace lumaro
