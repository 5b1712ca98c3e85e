#pragma once
#include "game/ui/motion/chain/BaseChainStep.h"

namespace lumaro {

using ChainSteps = std::vector<Ref<BaseChainStep>>;  // entries can be null
void CreateAll(const ChainSteps& steps);
// Prepares the last step first. If several steps use the same object, the first step thus sets its start state.
void PrepareAll(const ChainSteps& steps);
void ResetAll(const ChainSteps& steps);

// Plays steps one after the other, for example rewards that appear, wait for a tap and disappear.
//   co_await rewardChain->PlayCoroutine();       or, without waiting:  rewardChain->Play();
class FlowChain : public Component {
 public:
  void Play() { Play(/*skip=*/false); }
  void Play(bool skip);  // skip: no step waits for the player
  Task<> PlayCoroutine(bool skip = false);
  void Stop();
  void Reset();     // stops the chain and restores the original state of its objects
  void PreCache();  // creates the steps in advance

  // These functions skip all remaining steps.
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
  TaskHandle playingCoroutine;  // set when Play() started the chain

  using Action = void (FlowChain::*)();  // for authored events

 public:
  using Authored =
      Fields<Component, &FlowChain::steps, &FlowChain::onStart, &FlowChain::onFinish, &FlowChain::onPrepared,
             &FlowChain::activateOnPlay, &FlowChain::deactivateOnPlay, Action(&FlowChain::Play), &FlowChain::Stop>;
};

}  // namespace lumaro
