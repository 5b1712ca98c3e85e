/*
 * Puts callbacks into the sequence and decides only when they fire what to send, start or play.
 * Events and sequencer starts go either to one bound receiver or, by tag, to the listeners of a
 * shared TaggedEvents.
 */
#include "game/ui/motion/actions/EventActions.h"

#include "game/audio/NoxAudio.h"
#include "game/config/Config.h"

namespace lumaro {

void UIAnimEventAction::Perform(float time, Sequence& sequence) {
  InsertCallback(time, sequence, {this, &UIAnimEventAction::Fire}, CallbackKind::Event);
}

void UIAnimEventAction::EventHandler::Invoke(const AnimSequencer::EventData& data) const {
  // Taken before the bound functions run, so the listeners to call are settled first.
  const CallbackList::Snapshot code = listeners.Get();
  Event.Invoke();
  if (!code) return;
  for (const AnyCallback& each : *code) Callback<AnimSequencer::EventData>::Call(each, data);
}

void UIAnimEventAction::Fire() {
  // Built when the callback fires, so it holds the sequencer's time at that moment.
  const AnimSequencer::EventData data{Sequencer(), &Step(), Sequencer()->Time()};
  if (EventStyle == EventStyles::CustomTargetEvent) return Event.Invoke(data);
  if (CustomEventName.empty()) return;
  auto& events = *AnimSequencer::InternalEvents;
  if (EventStyle == EventStyles::CustomStringEvent) events.Trigger(CustomEventName, data);
  else if (EventStyle == EventStyles::CustomStringEventWithInterval)
    events.TriggerWithInterval(CustomEventName, InvocationInterval, data);
  else events.TriggerOverDuration(CustomEventName, Step().Duration, data);
}

void UIAnimSequencerAction::Perform(float time, Sequence& sequence) {
  // Only rules out an action with neither receiver. Fire checks again, because the one that is set
  // may not be the one that the style uses.
  if (sequencer || !eventTag.empty())
    InsertCallback(time, sequence, {this, &UIAnimSequencerAction::Fire}, CallbackKind::Event);
}

void UIAnimSequencerAction::Fire() {
  if (eventStyle == EventStyles::CustomTargetSequence) {
    if (sequencer) sequencer->TriggerFromEvent(eventAction);
    return;
  }
  if (eventTag.empty()) return;
  auto& events = *AnimSequencer::SequenceEvents;
  if (eventStyle == EventStyles::CustomStringSequence) events.Trigger(eventTag, eventAction);
  else if (eventStyle == EventStyles::CustomStringSequenceWithInterval)
    events.TriggerWithInterval(eventTag, invocationInterval, eventAction);
  else events.TriggerOverDuration(eventTag, Step().Duration, eventAction);
}

void UIAnimAudioAction::Perform(float time, Sequence& sequence) {
  // With time 1, a delay of 0.25, a duration of 0.5 and three loops, the sound is posted at 1.25,
  // 1.75 and 2.25.
  for (int loop = 0; loop < Step().LoopSettings.FiniteCount(); ++loop)
    InsertCallback(time + Step().Duration * static_cast<float>(loop), sequence, {this, &UIAnimAudioAction::PostAudio},
                   CallbackKind::Event);
}

void UIAnimAudioAction::PostAudio() {
  // An id of 0 means that no sound is set.
  if (audioEventId == 0 || !*NoxAudio::Instance) return;
  // Checked for each loop, so hiding the object during the animation mutes the remaining sounds.
  if (muteIfNotActive && !muteIfNotActive->ActiveInHierarchy()) return;
  if (!playBackwards && Sequencer()->IsPlayingBackwards()) return;
  if (const noxaudio::AudioEvent* event = Config::AudioConfig().GetAudioEventById(audioEventId))
    (*NoxAudio::Instance)->PostAudioEvent(event, 0, {}, Sequencer()->Owner().get());
}

}  // namespace lumaro
