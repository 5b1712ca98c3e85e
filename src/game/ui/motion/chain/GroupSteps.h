#pragma once
#include "game/ui/motion/chain/FlowChain.h"

// Steps made of others. A skip of theirs reaches what plays inside them.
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

class GroupChainStep : public MultiChainStep {  // one after another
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
  Task<> WaitSkippable(float seconds);  // of the game; a skip shortens it

 private:
  float delayBetween = 0;  // seconds, after the last one too
  Ref<BaseChainStep> activeStep;

 public:
  using Authored = Fields<MultiChainStep, &GroupChainStep::delayBetween>;
};

// One shortly after another, and done when all are.
class ParallelChainStep final : public MultiChainStep {
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  BaseChainStep* TryFindSkippableStep() override;
  bool IsInterStepWaiting() const { return isInterStepWaiting; }
  float GetTotalStaggerDelay() const;  // seconds, roughly: to plan something beside it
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

  float staggerDelay = 0;     // the old form of a wait by time
  float hasteMultiplier = 1;  // each one plays, and waits, so many times as fast as the one before
  ConfigurableWaiter interStepWait;
  bool interStepWaitBeforeFirst = false;
  bool isInterStepWaiting = false, continuePressed = false;

 public:
  using Authored = Fields<MultiChainStep, &ParallelChainStep::staggerDelay, &ParallelChainStep::hasteMultiplier,
                          &ParallelChainStep::interStepWait, &ParallelChainStep::interStepWaitBeforeFirst>;
};

}  // namespace lumaro
