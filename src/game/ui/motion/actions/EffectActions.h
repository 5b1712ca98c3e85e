#pragma once
#include "engine/assets/Animation.h"
#include "game/ui/motion/UIAnimAction.h"

// What drives the engine's own players on the target of a step.
namespace lumaro {

class UIAnimParticleAction final : public UIAnimAction {  // all particle systems below the target
 public:
  enum class ParticleAction { Play, Stop, Emit };
  ParticleAction action = ParticleAction::Play;
  int emitCount = 0;  // of each system
  bool clearOnPlay = true;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap&) override {}
  void Perform(float time, Sequence& sequence) override;
  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override;

 private:
  void PlayParticles();
  void StopParticles();
  void EmitParticles();
  std::vector<Ref<ParticleSystem>> systems;  // that were active when it looked

 public:
  using Authored = Fields<UIAnimAction, &UIAnimParticleAction::action, &UIAnimParticleAction::emitCount,
                          &UIAnimParticleAction::clearOnPlay>;
};

// Shows a clip as far as the step is, so that it follows the animation's speed, ease and direction.
class UIAnimAnimationAction final : public UIAnimAction {
 public:
  Ref<engine::AnimationClip> AnimationClip;  // none: the target's usual one
  EaseSettings Ease{EaseKind::Linear, {}, 0};

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap& preparationMap) override;
  void Perform(float time, Sequence& sequence) override;
  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override;

 private:
  void Show(float share);
  Ref<engine::AnimationClip> clip;

 public:
  using Authored = Fields<UIAnimAction, &UIAnimAnimationAction::AnimationClip, &UIAnimAnimationAction::Ease>;
};

}  // namespace lumaro
