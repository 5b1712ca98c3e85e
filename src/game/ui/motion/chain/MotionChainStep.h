#pragma once
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/motion/chain/BaseChainStep.h"

// Chain steps that play animations, and a step that waits.
namespace lumaro {

// Plays an animation. With ContinueAfterTime, the chain can continue while the animation still plays.
class MotionChainStep : public BaseChainStep {
 public:
  const Ref<AnimSequencer>& Sequencer() const { return animSequencer; }
  void SetPlaybackSpeed(float speed) { playbackSpeed = speed; }

  void Create() override {
    if (animSequencer && !animSequencer->IsCreated()) animSequencer->Create(/*invokeReset=*/true);
  }
  void Prepare() override {
    if (animSequencer) animSequencer->Prepare();
  }
  void Reset() override {
    if (animSequencer) animSequencer->Clean();
  }
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Skip(OptionalSkip skipSettings) override;
  void OnAuthored() override;

 private:
  SequenceEventActions playDirection = SequenceEventActions::PlayFromStart;
  Ref<AnimSequencer> animSequencer;
  float playbackSpeed = 1;

 public:
  using Authored = Fields<BaseChainStep, &MotionChainStep::playDirection, &MotionChainStep::animSequencer,
                          &MotionChainStep::playbackSpeed>;
};

class WaitChainStep final : public BaseChainStep {  // every skip ends it
 public:
  float WaitDuration = 1;  // seconds
  void Create() override {}
  void Prepare() override {}
  void Reset() override {}
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Skip(OptionalSkip) override { isSkipped = true; }
  using Authored = Fields<BaseChainStep, &WaitChainStep::WaitDuration>;
};

}  // namespace lumaro
