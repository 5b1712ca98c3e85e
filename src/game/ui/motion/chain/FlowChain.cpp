#include "game/ui/motion/chain/FlowChain.h"

#include "game/app/GameObjectUtils.h"

namespace lumaro {

void CreateAll(const ChainSteps& steps) {
  for (auto& step : steps) {
    if (!step) continue;
    step->SetStep(BaseChainStep::PlaySteps::Creating);
    step->Create();
  }
}

void PrepareAll(const ChainSteps& steps) {
  for (std::size_t i = steps.size(); i-- > 0;)
    if (steps[i]) steps[i]->PrepareWithEvent();
}

void ResetAll(const ChainSteps& steps) {
  for (auto& step : steps)
    if (step) step->Reset();
}

void FlowChain::Play(bool skip) {
  if (isPlaying) return;
  Owner()->SetActive(true);
  if (ActiveInHierarchy()) playingCoroutine = StartCoroutine(PlayCoroutine(skip));
}

Task<> FlowChain::PlayCoroutine(bool skip) {
  if (isPlaying) co_return;
  isPlaying = true;
  const int play = ++plays;
  SetAllActive(true, activateOnPlay);
  SetAllActive(false, deactivateOnPlay);
  onStart.Invoke();
  CreateAll(steps);
  PrepareAll(steps);
  onPrepared.Invoke();
  for (std::size_t i = 0; i < steps.size(); ++i) {
    activeStep = steps[i];
    if (activeStep) co_await activeStep->PlayThrough({}, 1, /*waitsForInput=*/!skip);
    if (!isPlaying || play != plays) co_return;  // the chain was stopped meanwhile
  }
  activeStep = nullptr;
  onFinish.Invoke();
  isPlaying = false;
}

void FlowChain::Stop() {
  if (!isPlaying) return;
  isPlaying = false;
  if (activeStep) activeStep->Abandon();
  activeStep = nullptr;
  StopCoroutine(playingCoroutine);
}

void FlowChain::Reset() {
  Stop();
  ResetAll(steps);
}

void FlowChain::PreCache() {
  for (auto& step : steps)
    if (step) step->Create();
}

void FlowChain::OnUpdate() {
  BaseChainStep* skippable = isPlaying && activeStep ? activeStep->TryFindSkippableStep() : nullptr;
  if (skippable && skippable->DidSkipInputOccur()) skippable->Skip({});
}

void FlowChain::ForceSkip(BaseChainStep::SkipType skipType, float skipSpeed) {
  StartCoroutine(ForceSkipRoutine(skipType, skipSpeed));
}

Task<> FlowChain::ForceSkipRoutine(BaseChainStep::SkipType skipType, float skipSpeed) {
  while (activeStep && !activeStep->ActiveSkipSettings()) {
    activeStep->Skip(BaseChainStep::SkipOverrideSettings{skipType, skipSpeed});
    co_await NextFrame();
  }
}

}  // namespace lumaro
