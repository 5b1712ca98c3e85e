#pragma once
#include "core/time/FrameClock.h"
#include "engine/scene/AuthoredEvent.h"
#include "engine/ui/Button.h"

namespace lumaro {

// Decides whether a step accepts skips.
class SkipChainOverride : public Component {
 public:
  virtual bool CanSkip() { return true; }
  using Authored = Fields<Component>;
};

// One step of a FlowChain. It plays, and then waits until its ContinueMode lets the chain continue. The player can skip
// it while it plays.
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
    float SkipSpeed = 0;  // for FastForward: the factor for the speed
    bool IsFastForward() const { return SkipType == BaseChainStep::SkipType::FastForward; }
  };
  using OptionalSkip = std::optional<SkipOverrideSettings>;  // nullopt: uses the step's own settings

  // Every step implements these. Play runs the step to its end. With skipSettings, Play skips it from the start.
  virtual void Create() = 0;   // prepares what the step needs; can be called again
  virtual void Prepare() = 0;  // puts the step's objects into their start state
  virtual Task<> Play(OptionalSkip skipSettings, float speed) = 0;
  virtual void Skip(OptionalSkip skipSettings) = 0;  // called at most once while the step plays
  virtual void Reset() = 0;                          // restores the original state of the step's objects

  // Returns this step or one inside it.
  virtual BaseChainStep* TryFindSkippableStep() { return CanSkip() ? this : nullptr; }
  virtual bool CanSkip() const { return isActive && skipMode != SkipMode::Unskippable; }
  virtual bool DidSkipInputOccur();
  virtual bool DidContinueInputOccur();
  virtual void SkipEvent();  // called by code or by a button
  virtual void ContinueEvent() { continueEvent = true; }
  virtual void SetStep(PlaySteps step);

  // Called by the chain or the parent step.
  void PrepareWithEvent();
  // Returns when the chain can continue.
  Task<> PlayThrough(OptionalSkip skipSettings, float speed, bool waitsForInput = true);
  virtual void Abandon() { ++abandonments; }  // the chain was stopped, so PlayThrough stops waiting for input
  // For parents that play several steps at once. The parent calls PlayBeside, and then TryFinish in every frame.
  Task<> PlayBeside(OptionalSkip skipSettings, float speed);
  bool TryFinish();
  virtual void SetupGameObjects() const;  // activates and deactivates the objects from the settings

  PlaySteps CurrentStep() const { return currentStep; }
  bool IsActive() const { return isActive; }  // true while Play runs
  bool IsSkipped() const { return isSkipped; }
  const OptionalSkip& ActiveSkipSettings() const { return activeSkipSettings; }
  bool AwaitInput() const { return continueMode != ContinueMode::ContinueAutomatically; }
  void SetContinueMode(ContinueMode mode) { continueMode = mode; }
  void CopySettingsFrom(const BaseChainStep& other);
  std::string GetWaitDetails() const;  // for developers: what the step waits for; empty when it does not wait

  std::string stepName;  // for developers
  AuthoredEvent onStart, onFinish, onPrepared;

 protected:
  ContinueMode GetContinueMode() const { return continueMode; }
  SkipOverrideSettings OwnSkip() const { return {skipType, skipSpeed}; }
  static float GetTimeDelta() { return FrameClock::Current().DeltaTime(); }

  SkipType skipType = SkipType::Immediate;
  bool isActive = false, isSkipped = false;
  int abandonments = 0;
  OptionalSkip activeSkipSettings;  // the settings of a skip that other code requested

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
  double continueTimer = 0;  // the time when the step started to play

 public:
  using Authored =
      Fields<Component, &BaseChainStep::continueMode, &BaseChainStep::continueDelay, &BaseChainStep::timerType,
             &BaseChainStep::continueButton, &BaseChainStep::skipMode, &BaseChainStep::skipButton,
             &BaseChainStep::skipType, &BaseChainStep::skipChainOverride, &BaseChainStep::skipSpeed,
             &BaseChainStep::stepName, &BaseChainStep::onStart, &BaseChainStep::onFinish, &BaseChainStep::onPrepared,
             &BaseChainStep::activateOnPlay, &BaseChainStep::deactivateOnPlay>;
};

}  // namespace lumaro
