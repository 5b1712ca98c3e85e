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

  // when it looks at its targets; else when it is first played
  CachingTriggers Caching = CachingTriggers::OnAwake;
  CachingTriggers Creation = CachingTriggers::WithActivation;    // when its tweens are made
  ActivationTriggers Activation = ActivationTriggers::OnEnable;  // when it plays by itself
  DisableBehaviours DisableBehaviour = DisableBehaviours::None;
  bool ActivateOnBegin = true, DisableOnComplete = false;  // the sequencer's own object
  lumaro::LoopSettings LoopSettings;
  bool IsIndependentUpdate = false;  // of the game's speed
  UpdatePhase UpdateType = UpdatePhase::Normal;
  float Delay = 0;                // seconds
  int LayoutGroupFrameDelay = 0;  // frames to wait until layout groups have placed its targets; 0: none
  std::string EventTag;           // of SequenceEvents; empty: it listens to none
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

// An animation put together from steps. It plays forwards and backwards, and can be held, skipped and set to any
// moment. Screens, buttons and rewards wait for it:   co_await enterAnimation->PlayCoroutine();
class AnimSequencer : public Component {
 public:
  UIAnimSequencerSettings Settings;
  std::vector<Ref<AnimSequencerStep>> Steps;

  // Each makes the animation first when that has not happened. The time scale is its speed.
  void PlayFromStart() { PlayFromStart(1); }  // one that plays already is completed first
  void PlayFromEnd() { PlayFromEnd(1); }      // backwards
  void PlayForward() { PlayForward(1); }      // from where it is, as PlayBackwards
  void PlayBackwards() { PlayBackwards(1); }
  void PlayFromStart(float timeScale);
  void PlayFromEnd(float timeScale);
  void PlayForward(float timeScale);
  void PlayBackwards(float timeScale);
  void TriggerFromEvent(SequenceEventActions eventAction, float speed = 1);
  // until it rests
  Task<> PlayCoroutine(SequenceEventActions eventAction = SequenceEventActions::PlayFromStart, float speed = 1);

  void Pause();
  void SetPosition(float seconds);
  void Rewind(bool includeDelay = true);  // rests at its start, and its targets look as before it was ever played
  void Skip();                            // to the end, with everything on the way
  void Skip(bool waitForEndOfLoop);
  void SpeedUp(float factor);  // until it is played again
  Tween DOPosition(float position, float duration);

  void Cache(bool force = false);         // looks at the targets as they are now
  void Create(bool invokeReset = false);  // makes the tweens anew; with the reset its targets stay as they were
  void Prepare() const { preparationMap.InvokeActions(); }  // its targets as they are at its start
  void RestoreToOriginalState() const;
  void Clean();  // forgets tweens and targets, which look as before

  bool IsCreated() const { return isCreated; }
  bool IsSkipped() const { return isSkipped; }
  bool IsPlaying() const { return sequence.IsPlaying(); }
  bool IsPlayingForwards() const { return IsPlaying() && !sequence.IsBackwards(); }
  bool IsPlayingBackwards() const { return IsPlaying() && sequence.IsBackwards(); }
  bool IsAtStart() const { return Time() <= 0; }
  bool IsAtEnd() const { return sequence && sequence.IsComplete(); }
  float Duration() const { return duration; }  // seconds, with its loops and its delay; endless ones count ten loops
  float DurationOneLoop() const { return durationOneLoop; }
  float Time() const { return sequence ? sequence.Position() : 0; }  // seconds, over all loops, without the delay
  float Progress() const { return ShareOf(duration); }               // 0 to 1, and 0 again at the end
  float ProgressOneLoop() const { return ShareOf(durationOneLoop); }
  const std::string& CustomCurveStore() const { return customCurveStore; }  // empty: the usual one
  void SetCustomCurveStore(std::string newCustomCurveStore) { customCurveStore = std::move(newCustomCurveStore); }

  // "Play now", to all sequencers whose settings have that tag; and whatever steps tell by name.
  struct EventData {
    Ref<AnimSequencer> Sequencer;
    Ref<AnimSequencerStep> Step;
    float Time = 0;  // seconds, when it was told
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
  enum class Moment { None, OnAwake, OnStart, OnEnable };  // as the triggers of the settings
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
  bool isBeginning = false;  // its object is being activated in order to play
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
