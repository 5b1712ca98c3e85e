#include "game/ui/motion/chain/GroupSteps.h"

#include "game/ui/input/AnyTouch.h"

namespace lumaro {

void MultiChainStep::Begin(const OptionalSkip& skipSettings) {
  isActive = true;
  if (!activeSkipSettings) activeSkipSettings = skipSettings;
  isSkipped = activeSkipSettings.has_value();
}

void MultiChainStep::Skip(OptionalSkip skipSettings) {
  if (isSkipped) return;
  activeSkipSettings = !skipSettings && CanSkip() ? OwnSkip() : skipSettings;
  SkipInside(activeSkipSettings);
  isSkipped = activeSkipSettings.has_value();
}

void MultiChainStep::Abandon() {
  BaseChainStep::Abandon();
  for (auto& step : steps)
    if (step) step->Abandon();
}

void MultiChainStep::SkipPlaying(BaseChainStep& step, const OptionalSkip& skipSettings) {
  if (step.CurrentStep() == PlaySteps::Playing && (skipSettings || step.CanSkip())) step.Skip(skipSettings);
}

// ---- GroupChainStep

Task<> GroupChainStep::Play(OptionalSkip skipSettings, float speed) {
  Begin(skipSettings);
  const int before = abandonments;
  for (std::size_t i = 0; i < steps.size() && abandonments == before; ++i) {
    if (!steps[i]) continue;
    activeStep = steps[i];
    co_await activeStep->PlayThrough(activeSkipSettings, speed);
    co_await WaitSkippable(delayBetween);
  }
  activeStep = nullptr;
  End();
}

Task<> GroupChainStep::WaitSkippable(float seconds) {
  for (float waited = 0; waited < seconds && !IsSkippedAtOnce(); waited += GetTimeDelta() * SkippedSpeed())
    co_await NextFrame();
}

void GroupChainStep::Reset() {
  activeStep = nullptr;
  MultiChainStep::Reset();
}

BaseChainStep* GroupChainStep::TryFindSkippableStep() {
  if (CanSkip()) return this;
  return activeStep ? activeStep->TryFindSkippableStep() : nullptr;
}

bool GroupChainStep::DidSkipInputOccur() {
  return activeStep && activeStep->CanSkip() ? activeStep->DidSkipInputOccur() : MultiChainStep::DidSkipInputOccur();
}

// ---- ParallelChainStep

Task<> ParallelChainStep::Play(OptionalSkip skipSettings, float speed) {
  Begin(skipSettings);
  const int before = abandonments;
  for (std::size_t i = 0; i < steps.size(); ++i) {
    if (!steps[i]) continue;
    if (i > 0 || interStepWaitBeforeFirst) co_await WaitBetween(speed);
    if (abandonments != before) break;
    StartCoroutine(steps[i]->PlayBeside(activeSkipSettings, speed));
    speed *= hasteMultiplier;
  }
  auto goesOn = [](const Ref<BaseChainStep>& step) { return step && !step->TryFinish(); };
  // count_if calls goesOn for every step.
  while (abandonments == before && std::ranges::count_if(steps, goesOn) > 0) co_await NextFrame();
  End();
}

Task<> ParallelChainStep::WaitBetween(float speed) {
  if (interStepWait.continueMode == ContinueMode::ContinueAutomatically || isSkipped) co_return;
  isInterStepWaiting = true;
  continuePressed = false;
  const Ref<Button> button =
      interStepWait.continueMode == ContinueMode::ContinueOnButton ? interStepWait.continueButton : nullptr;
  if (button) button->OnClick.Add(this, &ParallelChainStep::OnContinueButton);
  const int before = abandonments;
  float left = interStepWait.continueDelay;
  while (true) {
    co_await NextFrame();  // so that one tap ends only one wait
    if (isSkipped || abandonments != before) break;
    left -= GetTimeDelta() * speed;
    if (interStepWait.continueMode == ContinueMode::ContinueAfterTime && left <= 0) break;
    if (interStepWait.continueMode == ContinueMode::ContinueOnAnyInput && AnyTouch::WentDown()) break;
    if (continuePressed) break;
  }
  if (button) button->OnClick.Remove(this, &ParallelChainStep::OnContinueButton);
  isInterStepWaiting = false;
}

void ParallelChainStep::SkipInside(OptionalSkip skipSettings) {
  for (auto& step : steps)
    if (step) SkipPlaying(*step, skipSettings);
}

BaseChainStep* ParallelChainStep::TryFindSkippableStep() {
  if (CanSkip()) return this;
  for (auto& step : steps)
    if (BaseChainStep* found = step ? step->TryFindSkippableStep() : nullptr) return found;
  return nullptr;
}

float ParallelChainStep::GetTotalStaggerDelay() const {
  float delay = interStepWait.continueMode == ContinueMode::ContinueAfterTime ? interStepWait.continueDelay : 0,
        total = 0;
  for (auto& step : steps) {
    if (!step) continue;
    total += delay;
    delay /= hasteMultiplier;
  }
  return total;
}

void ParallelChainStep::OnAuthored() {
  if (staggerDelay <= 0) return;
  interStepWait.continueMode = ContinueMode::ContinueAfterTime;
  interStepWait.continueDelay = std::exchange(staggerDelay, 0.0f);
}

}  // namespace lumaro
