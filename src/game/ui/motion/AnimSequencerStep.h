#pragma once
#include "engine/scene/AuthoredValue.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Sequence.h"
#include "game/ui/motion/LoopSettings.h"
#include "game/ui/motion/TransformHelper.h"

namespace lumaro {

class AnimSequencer;
class ObjectActionMap;
class UIAnimAction;

// A part of an animation. It animates one object for a certain time. An Append step starts when all steps before it
// have ended. The Join steps after it start together with it. An Independent step starts with the animation. No other
// step waits for it.
class AnimSequencerStep : public AuthoredValue {
 public:
  enum class FlowTypes { Append, Join, Independent };

  std::string Name = "Target";
  Ref<SceneObject> Target;
  FlowTypes Flow = FlowTypes::Append;
  float Delay = 0, Duration = 1;  // seconds; the delay counts from the start of the step
  lumaro::LoopSettings LoopSettings;
  std::vector<Ref<UIAnimAction>> actions;

  // ---- For the sequencer
  virtual void OnLoaded() {}  // called after a template has set the fields
  void Initialise(AnimSequencer& sequencer);
  void Cache(ObjectActionMap& resetMap);
  void Prepare(ObjectActionMap& preparationMap);
  void Perform(Sequence& sequence, float& time, float& stride);
  // Advances the start time for the next steps, stores this step's own start time and returns its length.
  // time: the start of the latest Append step. stride: the longest of the steps that started there.
  float UpdateTiming(float& time, float& stride);
  void OnDestroy();

  // ---- For the actions
  AnimSequencer* Sequencer() const { return sequencer.get(); }
  TransformHelper TargetTransform;  // set by Cache
  float StartTime() const { return time + Delay; }
  // Adds calls to listener's StartAction and CompleteAction, if it has them.
  void TellStartAndEnd(Object& listener, float at, Sequence& sequence) const;

 private:
  Ref<AnimSequencer> sequencer;
  float time = 0;  // seconds since the start of the animation

 public:
  using Authored =
      Fields<AuthoredValue, &AnimSequencerStep::Name, &AnimSequencerStep::Target, &AnimSequencerStep::Flow,
             &AnimSequencerStep::Delay, &AnimSequencerStep::Duration, &AnimSequencerStep::LoopSettings,
             &AnimSequencerStep::actions>;
};

// Actions and custom actions implement these interfaces to be called when their step starts or ends.
struct ICustomActionStartAction {
  virtual ~ICustomActionStartAction() = default;
  virtual void StartAction() = 0;
};
struct ICustomActionCompleteAction {
  virtual ~ICustomActionCompleteAction() = default;
  virtual void CompleteAction() = 0;
};

}  // namespace lumaro
