#pragma once
#include "game/ui/motion/AnimSequencerStep.h"
#include "game/ui/motion/EaseSettings.h"
#include "game/ui/motion/ObjectActionMap.h"

namespace lumaro {

// One thing that a step does to its target: it moves, fades, sounds. The sequencer first lets it look at the target,
// then say how the target is to stand at the start, and then place its tweens and calls on the animation's line of
// time.
class UIAnimAction : public AuthoredValue {
 public:
  // What authors should hear of while they work.
  struct ValidationResult {
    enum class Severities { Message, Warning, Error };
    Ref<Object> Target;  // the object at fault
    std::string_view Title, Message;
    Severities Severity = Severities::Warning;
  };

  bool Enabled = false;  // of the old form of steps, which had a place for each kind of action

  virtual void Cache(ObjectActionMap& resetMap) = 0;
  virtual void Prepare(ObjectActionMap& preparationMap) = 0;
  virtual void Perform(float time, Sequence& sequence) = 0;
  virtual void OnDestroy() {}
  // false: it cannot run
  virtual bool ValidateAction(std::vector<ValidationResult>& validationResults) const { return true; }
  void Initialise(AnimSequencerStep& owner) { step = &owner; }

 protected:
  // Properties of a target, as different actions may animate the same one.
  static constexpr std::string_view
      LocalPositionTag = "LocalPosition",
      LocalRotationTag = "LocalRotation", LocalScaleTag = "LocalScale", SizeDeltaTag = "SizeDelta",
      ActiveTag = "Active", AlphaTag = "Alpha", ColorTag = "Color", FillAmountTag = "FillAmount",
      ParticleTag = "Particle";

  AnimSequencerStep& Step() const { return *step; }
  AnimSequencer* Sequencer() const { return step->Sequencer(); }
  SceneObject* Target() const { return step ? step->Target.get() : nullptr; }
  void Register(ObjectActionMap& map, std::string_view tag, Callback<> action) const {
    map.SetTagAction(Target(), tag, step->StartTime(), std::move(action));
  }

  // The step's loops and delay, and the action's ease.
  Tween& SetStepSettings(Tween& tween, const EaseSettings& ease) const;
  Tween& SetStepSettings(Tween& tween, EaseKind ease) const;  // may also be endless
  // A share of the step's duration, from 0 to 1 and beyond where the ease swings.
  Tween Progress(const Callback<float>& update) const;
  void InsertCallback(float time, Sequence& sequence, const Callback<>& action, CallbackKind kind) const;

 private:
  Weak<AnimSequencerStep> step;

 public:
  using Authored = Fields<AuthoredValue, &UIAnimAction::Enabled>;
};

}  // namespace lumaro
