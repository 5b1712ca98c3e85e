#pragma once
#include "engine/assets/Animation.h"
#include "game/ui/motion/UIAnimAction.h"

// Actions that play particle systems and animation clips on the step's target.
namespace lumaro {

class UIAnimParticleAction final : public UIAnimAction {  // all particle systems below the target
 public:
  enum class ParticleAction { Play, Stop, Emit };
  ParticleAction action = ParticleAction::Play;
  int emitCount = 0;  // for each system
  bool clearOnPlay = true;

  void Cache(ObjectActionMap& resetMap) override;
  void Prepare(ObjectActionMap&) override {}
  void Perform(float time, Sequence& sequence) override;
  bool ValidateAction(std::vector<ValidationResult>& validationResults) const override;

 private:
  void PlayParticles();
  void StopParticles();
  void EmitParticles();
  std::vector<Ref<ParticleSystem>> systems;  // the systems that were active in Cache

 public:
  using Authored = Fields<UIAnimAction, &UIAnimParticleAction::action, &UIAnimParticleAction::emitCount,
                          &UIAnimParticleAction::clearOnPlay>;
};

// Shows a clip at the step's progress. The clip therefore follows the speed, ease and direction of the animation.
class UIAnimAnimationAction final : public UIAnimAction {
 public:
  Ref<engine::AnimationClip> AnimationClip;  // null: the target's default clip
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
