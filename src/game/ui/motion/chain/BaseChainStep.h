#pragma once
#include "core/time/FrameClock.h"
#include "engine/scene/AuthoredEvent.h"
#include "engine/ui/Button.h"

namespace lumaro {

// A step accepts skips only while this agrees.
class SkipChainOverride : public Component {
 public:
  virtual bool CanSkip() { return true; }
  using Authored = Fields<Component>;
};

// One thing in a chain: it plays, and then decides when the chain may go on. While it plays the player may skip it.
class BaseChainStep : public Component {
 public:
  enum class ContinueMode {
    ContinueAutomatically,
    ContinueOnAnyInput,
    ContinueOnButton,
    ContinueOnEvent,
    ContinueAfterTime
  };
  enum class SkipMode { Unskippable, SkipOnAnyInput, SkipOnButton, SkipOnEvent };
  enum class SkipType { Immediate, FastForward };
  enum class PlaySteps { Creating, Preparing, Playing, Waiting, Finished };
  enum class TimerType { Scaled, Unscaled };
  struct SkipOverrideSettings {
    BaseChainStep::SkipType SkipType = BaseChainStep::SkipType::Immediate;
    float SkipSpeed = 0;  // of FastForward: how many times as fast
    bool IsFastForward() const { return SkipType == BaseChainStep::SkipType::FastForward; }
  };
  using OptionalSkip = std::optional<SkipOverrideSettings>;  // none: as the step itself has it

  // What every step does. Play runs it to its end; with settings it is skipped from the start.
  virtual void Create() = 0;   // builds what it needs; may be called again
  virtual void Prepare() = 0;  // its objects as they are before it
  virtual Task<> Play(OptionalSkip skipSettings, float speed) = 0;
  virtual void Skip(OptionalSkip skipSettings) = 0;  // while it plays, once
  virtual void Reset() = 0;                          // its objects as if nothing had been

  virtual BaseChainStep* TryFindSkippableStep() { return CanSkip() ? this : nullptr; }  // this one or one inside it
  virtual bool CanSkip() const { return isActive && skipMode != SkipMode::Unskippable; }
  virtual bool DidSkipInputOccur();
  virtual bool DidContinueInputOccur();
  virtual void SkipEvent();  // by code or a button
  virtual void ContinueEvent() { continueEvent = true; }
  virtual void SetStep(PlaySteps step);

  // By the chain or the step around it.
  void PrepareWithEvent();
  Task<> PlayThrough(OptionalSkip skipSettings, float speed, bool waitsForInput = true);  // until it may be left
  virtual void Abandon() { ++abandonments; }  // its chain was stopped: whoever awaits it waits for no input any more
  // Beside others, its parent does the waiting: it starts the work, and then asks in each frame.
  Task<> PlayBeside(OptionalSkip skipSettings, float speed);
  bool TryFinish();
  virtual void SetupGameObjects() const;  // shows and hides what it was told to

  PlaySteps CurrentStep() const { return currentStep; }
  bool IsActive() const { return isActive; }  // its own work runs
  bool IsSkipped() const { return isSkipped; }
  const OptionalSkip& ActiveSkipSettings() const { return activeSkipSettings; }
  bool AwaitInput() const { return continueMode != ContinueMode::ContinueAutomatically; }
  void SetContinueMode(ContinueMode mode) { continueMode = mode; }
  void CopySettingsFrom(const BaseChainStep& other);
  std::string GetWaitDetails() const;  // what it waits for, in a word for developers; empty while it does not

  std::string stepName;  // for developers
  AuthoredEvent onStart, onFinish, onPrepared;

 protected:
  ContinueMode GetContinueMode() const { return continueMode; }
  SkipOverrideSettings OwnSkip() const { return {skipType, skipSpeed}; }
  static float GetTimeDelta() { return FrameClock::Current().DeltaTime(); }

  SkipType skipType = SkipType::Immediate;
  bool isActive = false, isSkipped = false;
  int abandonments = 0;
  OptionalSkip activeSkipSettings;  // of a skip from outside

 private:
  double GetTime() const;

  ContinueMode continueMode = ContinueMode::ContinueAutomatically;
  float continueDelay = 0;  // seconds
  TimerType timerType = TimerType::Scaled;
  Ref<Button> continueButton;
  SkipMode skipMode = SkipMode::Unskippable;
  Ref<Button> skipButton;
  Ref<SkipChainOverride> skipChainOverride;
  float skipSpeed = 3;
  std::vector<Ref<SceneObject>> activateOnPlay, deactivateOnPlay;

  PlaySteps currentStep = PlaySteps::Creating;
  bool inputSetup = false, skipEvent = false, continueEvent = false;
  double continueTimer = 0;  // when it began to play

 public:
  using Authored =
      Fields<Component, &BaseChainStep::continueMode, &BaseChainStep::continueDelay, &BaseChainStep::timerType,
             &BaseChainStep::continueButton, &BaseChainStep::skipMode, &BaseChainStep::skipButton,
             &BaseChainStep::skipType, &BaseChainStep::skipChainOverride, &BaseChainStep::skipSpeed,
             &BaseChainStep::stepName, &BaseChainStep::onStart, &BaseChainStep::onFinish, &BaseChainStep::onPrepared,
             &BaseChainStep::activateOnPlay, &BaseChainStep::deactivateOnPlay>;
};

}  // namespace lumaro
