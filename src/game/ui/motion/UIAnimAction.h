#pragma once
#include "game/ui/motion/AnimSequencerStep.h"
#include "game/ui/motion/EaseSettings.h"
#include "game/ui/motion/ObjectActionMap.h"

namespace lumaro {

// One effect of a step on its target, for example a movement, a fade or a sound. The sequencer first calls Cache, which
// reads the target's state. Then it calls Prepare, which registers the start state. Finally, Perform adds tweens and
// callbacks to the sequence.
class UIAnimAction : public AuthoredValue {
 public:
  // A problem that is reported to the authors of templates.
  struct ValidationResult {
    enum class Severities { Message, Warning, Error };
    Ref<Object> Target;  // the object that causes the problem
    std::string_view Title, Message;
    Severities Severity = Severities::Warning;
  };

  bool Enabled = false;  // only used by steps in the old format

  virtual void Cache(ObjectActionMap& resetMap) = 0;
  virtual void Prepare(ObjectActionMap& preparationMap) = 0;
  virtual void Perform(float time, Sequence& sequence) = 0;
  virtual void OnDestroy() {}
  // returns false when the action cannot run
  virtual bool ValidateAction(std::vector<ValidationResult>& validationResults) const { return true; }
  void Initialise(AnimSequencerStep& owner) { step = &owner; }

 protected:
  // Names of the properties. Different actions can animate the same property.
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

  // Sets the step's loops and delay, and the action's ease.
  Tween& SetStepSettings(Tween& tween, const EaseSettings& ease) const;
  Tween& SetStepSettings(Tween& tween, EaseKind ease) const;  // also supports endless loops
  // Creates a tween that calls update with the step's progress. The progress goes from 0 to 1. Some eases go beyond
  // this range.
  Tween Progress(const Callback<float>& update) const;
  void InsertCallback(float time, Sequence& sequence, const Callback<>& action, CallbackKind kind) const;

 private:
  Weak<AnimSequencerStep> step;

 public:
  using Authored = Fields<AuthoredValue, &UIAnimAction::Enabled>;
};

}  // namespace lumaro
