#pragma once
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/motion/UIAnimAction.h"

// Actions that do not change the step's target. They send an event, start another animation, play a sound or wait.
namespace lumaro {

class UIAnimUnpreparedAction : public UIAnimAction {
 public:
  void Cache(ObjectActionMap&) override {}
  void Prepare(ObjectActionMap&) override {}
};

class UIAnimEventAction final : public UIAnimUnpreparedAction {
 public:
  enum class EventStyles {
    CustomStringEvent,
    CustomStringEventWithInterval,
    CustomStringEventOverDuration,
    CustomTargetEvent
  };
  // Calls the functions that the template binds, and then the listeners of code, with the step that sends the event.
  class EventHandler {
   public:
    void Invoke(const AnimSequencer::EventData& data) const;
    void Add(const Callback<AnimSequencer::EventData>& listener) { listeners.Add(listener); }
    void Remove(const Callback<AnimSequencer::EventData>& listener) { listeners.RemoveLast(listener); }

   private:
    friend struct engine::ValueKind<EventHandler>;
    AuthoredEvent Event;
    CallbackList listeners;
  };
  EventStyles EventStyle = EventStyles::CustomStringEvent;
  std::string CustomEventName;   // a tag in AnimSequencer::InternalEvents
  float InvocationInterval = 0;  // seconds between two listeners
  EventHandler Event;            // used by CustomTargetEvent
  void Perform(float time, Sequence& sequence) override;

 private:
  void Fire();

 public:
  using Authored = Fields<UIAnimAction, &UIAnimEventAction::EventStyle, &UIAnimEventAction::CustomEventName,
                          &UIAnimEventAction::InvocationInterval, &UIAnimEventAction::Event>;
};

// Starts another animation. It does not wait for its end.
class UIAnimSequencerAction final : public UIAnimUnpreparedAction {
 public:
  enum class EventStyles {
    CustomStringSequence,
    CustomStringSequenceWithInterval,
    CustomStringSequneceOverDuration,  // spelled as in the templates
    CustomTargetSequence
  };
  EventStyles eventStyle = EventStyles::CustomStringSequence;
  std::string eventTag;          // a tag in AnimSequencer::SequenceEvents
  float invocationInterval = 0;  // seconds between two sequencers
  Ref<AnimSequencer> sequencer;  // used by CustomTargetSequence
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

// Plays a sound once in each loop of its step.
class UIAnimAudioAction final : public UIAnimUnpreparedAction {
 public:
  bool playBackwards = true;  // true: also plays it when the animation runs backwards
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

namespace engine {

// A template writes it like an AuthoredEvent.
template <>
struct ValueKind<lumaro::UIAnimEventAction::EventHandler> {
  using Handler = lumaro::UIAnimEventAction::EventHandler;
  static void Read(const TemplateValue& from, Handler& to, TemplateReferences& references) {
    ValueKind<AuthoredEvent>::Read(from, to.Event, references);
  }
  static void Copy(const Handler& from, Handler& to, const Cloning& cloning) {
    ValueKind<AuthoredEvent>::Copy(from.Event, to.Event, cloning);
  }
};

}  // namespace engine
