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

// A part of an animation: what happens to one object, and when. An Append step begins when all before it have ended,
// the Join steps after it begin with it. An Independent one begins with the animation and nobody waits for it.
class AnimSequencerStep : public AuthoredValue {
 public:
  enum class FlowTypes { Append, Join, Independent };

  std::string Name = "Target";
  Ref<SceneObject> Target;
  FlowTypes Flow = FlowTypes::Append;
  float Delay = 0, Duration = 1;  // seconds; the delay counts from where the step begins
  lumaro::LoopSettings LoopSettings;
  std::vector<Ref<UIAnimAction>> actions;

  // ---- For the sequencer
  virtual void OnLoaded() {}  // a template has set the fields
  void Initialise(AnimSequencer& sequencer);
  void Cache(ObjectActionMap& resetMap);
  void Prepare(ObjectActionMap& preparationMap);
  void Perform(Sequence& sequence, float& time, float& stride);
  // Moves the running place of the steps on, and remembers where this one begins. The answer is how long it takes.
  // time: where the latest Append step began. stride: the longest of those that began there.
  float UpdateTiming(float& time, float& stride);
  void OnDestroy();

  // ---- For its actions
  AnimSequencer* Sequencer() const { return sequencer.get(); }
  TransformHelper TargetTransform;  // once it has looked at its target
  float StartTime() const { return time + Delay; }
  // Tells whoever wants to know when its run begins and ends.
  void TellStartAndEnd(Object& listener, float at, Sequence& sequence) const;

 private:
  Ref<AnimSequencer> sequencer;
  float time = 0;  // seconds from the start of the animation

 public:
  using Authored =
      Fields<AuthoredValue, &AnimSequencerStep::Name, &AnimSequencerStep::Target, &AnimSequencerStep::Flow,
             &AnimSequencerStep::Delay, &AnimSequencerStep::Duration, &AnimSequencerStep::LoopSettings,
             &AnimSequencerStep::actions>;
};

// For actions and custom actions that want a call when their run starts or is complete.
struct ICustomActionStartAction {
  virtual ~ICustomActionStartAction() = default;
  virtual void StartAction() = 0;
};
struct ICustomActionCompleteAction {
  virtual ~ICustomActionCompleteAction() = default;
  virtual void CompleteAction() = 0;
};

}  // namespace lumaro
