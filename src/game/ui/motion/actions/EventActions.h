#pragma once
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/motion/UIAnimAction.h"

// What changes nothing on the target of a step, but tells others that its time has come, or only takes time.
namespace lumaro {

class UIAnimUnpreparedAction : public UIAnimAction {
 public:
  void Cache(ObjectActionMap&) override {}
  void Prepare(ObjectActionMap&) override {}
};

class UIAnimWaitAction final : public UIAnimUnpreparedAction {
 public:
  void Perform(float time, Sequence& sequence) override;
};

class UIAnimEventAction final : public UIAnimUnpreparedAction {
 public:
  enum class EventStyles {
    CustomStringEvent,
    CustomStringEventWithInterval,
    CustomStringEventOverDuration,
    CustomTargetEvent
  };
  EventStyles EventStyle = EventStyles::CustomStringEvent;
  std::string CustomEventName;   // of AnimSequencer::InternalEvents
  float InvocationInterval = 0;  // seconds between two listeners
  AuthoredEvent Event;           // of CustomTargetEvent
  void Perform(float time, Sequence& sequence) override;

 private:
  void Fire();

 public:
  using Authored = Fields<UIAnimAction, &UIAnimEventAction::EventStyle, &UIAnimEventAction::CustomEventName,
                          &UIAnimEventAction::InvocationInterval, &UIAnimEventAction::Event>;
};

// Starts another animation, which then goes its own way.
class UIAnimSequencerAction final : public UIAnimUnpreparedAction {
 public:
  enum class EventStyles {
    CustomStringSequence,
    CustomStringSequenceWithInterval,
    CustomStringSequenceOverDuration,
    CustomTargetSequence
  };
  EventStyles eventStyle = EventStyles::CustomStringSequence;
  std::string eventTag;          // of AnimSequencer::SequenceEvents
  float invocationInterval = 0;  // seconds between two sequencers
  Ref<AnimSequencer> sequencer;  // of CustomTargetSequence
  SequenceEventActions eventAction = SequenceEventActions::PlayFromStart;
  void Perform(float time, Sequence& sequence) override;

 private:
  void Fire();

 public:
  using Authored =
      Fields<UIAnimAction, &UIAnimSequencerAction::eventStyle, &UIAnimSequencerAction::eventTag,
             &UIAnimSequencerAction::invocationInterval, &UIAnimSequencerAction::sequencer,
             &UIAnimSequencerAction::eventAction>;
};

// A sound, once for each loop of its step.
class UIAnimAudioAction final : public UIAnimUnpreparedAction {
 public:
  bool playBackwards = true;  // also when the animation runs back
  std::uint32_t audioEventId = 0;
  Ref<SceneObject> muteIfNotActive;
  void Perform(float time, Sequence& sequence) override;

 private:
  void PostAudio();

 public:
  using Authored = Fields<UIAnimAction, &UIAnimAudioAction::playBackwards, &UIAnimAudioAction::audioEventId,
                          &UIAnimAudioAction::muteIfNotActive>;
};

}  // namespace lumaro
