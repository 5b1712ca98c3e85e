#pragma once
#include "game/ui/motion/chain/FlowChain.h"

// Steps that contain other steps. Skipping such a step also skips the steps inside it that are playing.
namespace lumaro {

class MultiChainStep : public BaseChainStep {
 public:
  ChainSteps steps;
  void Create() override { CreateAll(steps); }
  void Prepare() override { PrepareAll(steps); }
  void Reset() override { ResetAll(steps); }
  void Abandon() override;
  void Skip(OptionalSkip skipSettings) override;

 protected:
  virtual void SkipInside(OptionalSkip skipSettings) = 0;
  static void SkipPlaying(BaseChainStep& step, const OptionalSkip& skipSettings);
  void Begin(const OptionalSkip& skipSettings);
  void End() { isActive = isSkipped = false; }
  float SkippedSpeed() const {
    return activeSkipSettings && activeSkipSettings->IsFastForward() ? activeSkipSettings->SkipSpeed : 1;
  }
  bool IsSkippedAtOnce() const { return activeSkipSettings && !activeSkipSettings->IsFastForward(); }

 public:
  using Authored = Fields<BaseChainStep, &MultiChainStep::steps>;
};

class GroupChainStep : public MultiChainStep {  // plays its steps one after the other
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Reset() override;
  BaseChainStep* TryFindSkippableStep() override;
  bool DidSkipInputOccur() override;
  const Ref<BaseChainStep>& ActiveStep() const { return activeStep; }

 protected:
  void SkipInside(OptionalSkip skipSettings) override {
    if (activeStep) SkipPlaying(*activeStep, skipSettings);
  }
  Task<> WaitSkippable(float seconds);  // seconds of game time; a skip shortens them

 private:
  float delayBetween = 0;  // seconds; also waits after the last step
  Ref<BaseChainStep> activeStep;

 public:
  using Authored = Fields<MultiChainStep, &GroupChainStep::delayBetween>;
};

// Starts its steps shortly after each other. It ends when all of them have ended.
class ParallelChainStep final : public MultiChainStep {
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  BaseChainStep* TryFindSkippableStep() override;
  bool IsInterStepWaiting() const { return isInterStepWaiting; }
  float GetTotalStaggerDelay() const;  // about how many seconds the start of all steps takes
  void OnAuthored() override;

 private:
  struct ConfigurableWaiter {
    BaseChainStep::ContinueMode continueMode = BaseChainStep::ContinueMode::ContinueAutomatically;
    float continueDelay = 0;  // seconds
    Ref<Button> continueButton;
    using Authored = Fields<void, &ConfigurableWaiter::continueMode, &ConfigurableWaiter::continueDelay,
                            &ConfigurableWaiter::continueButton>;
  };
  void SkipInside(OptionalSkip skipSettings) override;
  Task<> WaitBetween(float speed);
  void OnContinueButton() { continuePressed = true; }

  float staggerDelay = 0;     // the old format of interStepWait with a time
  float hasteMultiplier = 1;  // each step plays and waits faster than the one before, by this factor
  ConfigurableWaiter interStepWait;
  bool interStepWaitBeforeFirst = false;
  bool isInterStepWaiting = false, continuePressed = false;

 public:
  using Authored = Fields<MultiChainStep, &ParallelChainStep::staggerDelay, &ParallelChainStep::hasteMultiplier,
                          &ParallelChainStep::interStepWait, &ParallelChainStep::interStepWaitBeforeFirst>;
};

}  // namespace lumaro
