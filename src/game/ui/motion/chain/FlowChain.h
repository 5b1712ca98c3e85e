#pragma once
#include "game/ui/motion/chain/BaseChainStep.h"

namespace lumaro {

using ChainSteps = std::vector<Ref<BaseChainStep>>;  // places may be empty
void CreateAll(const ChainSteps& steps);
// the last one first: where several touch the same object, the first has its way
void PrepareAll(const ChainSteps& steps);
void ResetAll(const ChainSteps& steps);

// What a screen reveals, one step after another: rewards that appear, wait for a tap and leave.
//   co_await rewardChain->PlayCoroutine();       or, to let it run:  rewardChain->Play();
class FlowChain : public Component {
 public:
  void Play() { Play(/*skip=*/false); }
  void Play(bool skip);  // with skip no step waits for the player
  Task<> PlayCoroutine(bool skip = false);
  void Stop();
  void Reset();     // stops, and its objects are as if nothing had been
  void PreCache();  // builds its steps before they are needed

  // All that is left, as if the player skipped each step.
  void ForceSkipImmediate() { ForceSkip(BaseChainStep::SkipType::Immediate, 0); }
  void ForceSkipFastForward(float speed) { ForceSkip(BaseChainStep::SkipType::FastForward, speed); }
  void ForceSkip(BaseChainStep::SkipType skipType, float skipSpeed);
  Task<> ForceSkipRoutine(BaseChainStep::SkipType skipType, float skipSpeed);

  bool IsPlaying() const { return isPlaying; }
  const Ref<BaseChainStep>& ActiveStep() const { return activeStep; }

  ChainSteps steps;
  AuthoredEvent onStart, onFinish, onPrepared;

  void OnUpdate() override;
  void OnDisabled() override { Stop(); }

 private:
  std::vector<Ref<SceneObject>> activateOnPlay, deactivateOnPlay;
  Ref<BaseChainStep> activeStep;
  bool isPlaying = false;
  int plays = 0;
  TaskHandle playingCoroutine;  // when it runs by itself

  using Action = void (FlowChain::*)();  // for authored events

 public:
  using Authored =
      Fields<Component, &FlowChain::steps, &FlowChain::onStart, &FlowChain::onFinish, &FlowChain::onPrepared,
             &FlowChain::activateOnPlay, &FlowChain::deactivateOnPlay, Action(&FlowChain::Play), &FlowChain::Stop>;
};

class SequenceChain final : public FlowChain {  // by another name
 public:
  using Authored = Fields<FlowChain>;
};

}  // namespace lumaro
