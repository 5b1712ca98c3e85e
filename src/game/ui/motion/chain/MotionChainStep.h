#pragma once
#include "engine/assets/Animation.h"
#include "game/ui/motion/AnimSequencer.h"
#include "game/ui/motion/chain/BaseChainStep.h"

// The steps of a chain that can be seen, or only take time.
namespace lumaro {

// Plays an animation. When it continues after a time, the chain goes on while the animation still runs.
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

class UIAnimChainStep final : public MotionChainStep {  // by another name
 public:
  using Authored = Fields<MotionChainStep>;
};

// Plays a clip that an artist has drawn.
class AnimationChainStep final : public BaseChainStep {
 public:
  void Create() override {
    if (anim) originalClip = anim->Clip();
  }
  void Prepare() override;
  void Reset() override;
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Skip(OptionalSkip skipSettings) override;

 private:
  Ref<Animation> anim;
  Ref<AnimationClip> clip, originalClip;
  float crossFadeDuration = 0;  // seconds, from another clip that plays

 public:
  using Authored = Fields<BaseChainStep, &AnimationChainStep::anim, &AnimationChainStep::clip,
                          &AnimationChainStep::crossFadeDuration>;
};

class WaitChainStep final : public BaseChainStep {  // any skip ends it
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
