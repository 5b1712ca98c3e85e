#pragma once
#include "engine/scene/AuthoredEvent.h"
#include "game/ui/motion/AnimSequencerStep.h"
#include "game/ui/motion/ObjectActionMap.h"
#include "game/ui/motion/TaggedEvents.h"

namespace lumaro {

enum class SequenceEventActions { PlayFromStart, PlayFromEnd, PlayForward, PlayBackwards };

struct UIAnimSequencerSettings {
  enum class CachingTriggers { WithActivation, OnAwake, OnStart, OnEnable };
  enum class ActivationTriggers { Never, OnAwake, OnStart, OnEnable };
  enum class DisableBehaviours { None, Rewind, Skip };

  // when the sequencer reads the state of its targets; WithActivation: when it is first played
  CachingTriggers Caching = CachingTriggers::OnAwake;
  CachingTriggers Creation = CachingTriggers::WithActivation;    // when its tweens are created
  ActivationTriggers Activation = ActivationTriggers::OnEnable;  // when it starts to play automatically
  DisableBehaviours DisableBehaviour = DisableBehaviours::None;
  bool ActivateOnBegin = true, DisableOnComplete = false;  // apply to the sequencer's own object
  lumaro::LoopSettings LoopSettings;
  bool IsIndependentUpdate = false;  // true: ignores the game's time scale
  UpdatePhase UpdateType = UpdatePhase::Normal;
  float Delay = 0;                // seconds
  int LayoutGroupFrameDelay = 0;  // frames to wait for layout groups before it reads its targets; 0: none
  std::string EventTag;           // a tag in SequenceEvents; empty: none
  AuthoredEvent OnSequenceStart, OnSequenceComplete, OnSequenceRewind;

  using Authored = Fields<
      void, &UIAnimSequencerSettings::Caching, &UIAnimSequencerSettings::Creation, &UIAnimSequencerSettings::Activation,
      &UIAnimSequencerSettings::DisableBehaviour, &UIAnimSequencerSettings::ActivateOnBegin,
      &UIAnimSequencerSettings::DisableOnComplete, &UIAnimSequencerSettings::LoopSettings,
      &UIAnimSequencerSettings::IsIndependentUpdate, &UIAnimSequencerSettings::UpdateType,
      &UIAnimSequencerSettings::Delay, &UIAnimSequencerSettings::LayoutGroupFrameDelay,
      &UIAnimSequencerSettings::EventTag, &UIAnimSequencerSettings::OnSequenceStart,
      &UIAnimSequencerSettings::OnSequenceComplete, &UIAnimSequencerSettings::OnSequenceRewind>;
};

// An animation that consists of steps. It can play forwards and backwards, pause, skip to its end and jump to any time.
//   co_await enterAnimation->PlayCoroutine();
class AnimSequencer : public Component {
 public:
  UIAnimSequencerSettings Settings;
  std::vector<Ref<AnimSequencerStep>> Steps;

  // These functions create the animation first if needed. timeScale is the playback speed.
  void PlayFromStart() { PlayFromStart(1); }  // completes a running animation first
  void PlayFromEnd() { PlayFromEnd(1); }      // backwards
  void PlayForward() { PlayForward(1); }      // continues from the current position, like PlayBackwards
  void PlayBackwards() { PlayBackwards(1); }
  void PlayFromStart(float timeScale);
  void PlayFromEnd(float timeScale);
  void PlayForward(float timeScale);
  void PlayBackwards(float timeScale);
  void TriggerFromEvent(SequenceEventActions eventAction, float speed = 1);
  // returns when the animation has stopped
  Task<> PlayCoroutine(SequenceEventActions eventAction = SequenceEventActions::PlayFromStart, float speed = 1);

  void Pause();
  void SetPosition(float seconds);
  void Rewind(bool includeDelay = true);  // stops at the start; the targets show the first moment
  void Skip();                            // jumps to the end; all callbacks on the way are called
  void Skip(bool waitForEndOfLoop);
  void SpeedUp(float factor);  // valid until the animation is played again
  Tween DOPosition(float position, float duration);

  void Cache(bool force = false);  // reads the current state of the targets
  // Creates the tweens again; invokeReset restores the original state of the targets.
  void Create(bool invokeReset = false);
  void Prepare() const { preparationMap.InvokeActions(); }  // puts the targets into their start state
  void RestoreToOriginalState() const;
  void Clean();  // removes the tweens and restores the original state of the targets

  bool IsCreated() const { return isCreated; }
  bool IsSkipped() const { return isSkipped; }
  bool IsPlaying() const { return sequence.IsPlaying(); }
  bool IsPlayingForwards() const { return IsPlaying() && !sequence.IsBackwards(); }
  bool IsPlayingBackwards() const { return IsPlaying() && sequence.IsBackwards(); }
  bool IsAtStart() const { return Time() <= 0; }
  bool IsAtEnd() const { return sequence && sequence.IsComplete(); }
  float Duration() const { return duration; }  // seconds, with loops and delay; endless animations count ten loops
  float DurationOneLoop() const { return durationOneLoop; }
  float Time() const { return sequence ? sequence.Position() : 0; }  // seconds, over all loops, without the delay
  float Progress() const { return ShareOf(duration); }               // 0 to 1; 0 again at the end
  float ProgressOneLoop() const { return ShareOf(durationOneLoop); }
  const std::string& CustomCurveStore() const { return customCurveStore; }  // empty: the default store
  void SetCustomCurveStore(std::string newCustomCurveStore) { customCurveStore = std::move(newCustomCurveStore); }

  // SequenceEvents plays all sequencers whose EventTag matches. InternalEvents carries the named events of steps.
  struct EventData {
    Ref<AnimSequencer> Sequencer;
    Ref<AnimSequencerStep> Step;
    float Time = 0;  // the time of the event, in seconds
  };
  static inline Static<TaggedEvents<SequenceEventActions>> SequenceEvents;
  static inline Static<TaggedEvents<EventData>> InternalEvents;

  void OnAuthored() override;
  void OnCreated() override { OnReached(Moment::OnAwake); }
  void OnStarted() override { OnReached(Moment::OnStart); }
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  enum class Moment { None, OnAwake, OnStart, OnEnable };  // corresponds to the triggers in the settings
  void OnReached(Moment moment);
  void WhenLaidOut(void (AnimSequencer::*action)());
  void CreateWithReset() {
    if (!isCreated) Create(/*invokeReset=*/true);
  }
  void CacheOnce() { Cache(); }
  void HandleEvent(SequenceEventActions eventAction) { TriggerFromEvent(eventAction); }

  void Begin(float timeScale, bool activate);
  void PrepareFirstLoop();
  void OnComplete();
  Task<> SkipAtEndOfLoop();
  void UpdateTimings();
  void SetDurations(float length);
  float ShareOf(float length) const { return length > 0 ? std::fmod(Time() / length, 1.0f) : 0; }

  std::string customCurveStore;
  float duration = 0, durationOneLoop = 0;
  bool isCached = false, isCreated = false, isSkipped = false;
  bool isBeginning = false;  // true while it activates its own object to play
  float speed = 1;
  Sequence sequence;
  ObjectActionMap resetMap, preparationMap;
  TaskHandle pendingSkip;

  using Action = void (AnimSequencer::*)();  // for authored events

 public:
  using Authored = Fields<
      Component, &AnimSequencer::Settings, &AnimSequencer::Steps, &AnimSequencer::customCurveStore,
      &AnimSequencer::duration, &AnimSequencer::durationOneLoop, Action(&AnimSequencer::PlayFromStart),
      Action(&AnimSequencer::PlayFromEnd), Action(&AnimSequencer::PlayForward), Action(&AnimSequencer::PlayBackwards),
      &AnimSequencer::Pause, Action(&AnimSequencer::Skip), &AnimSequencer::Clean>;
};

}  // namespace lumaro
