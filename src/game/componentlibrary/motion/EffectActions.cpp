/*
 * Fits particle systems and animation clips into a step's timeline. Cache looks up what the target
 * offers and registers how to reset it. Perform then adds a single callback for particles, or a
 * tween that samples the clip. Both actions rely on what Cache stored and add nothing to the
 * sequence without it.
 */
#include "game/componentlibrary/motion/EffectActions.h"

#include "engine/render/ParticleSystem.h"

namespace lumaro {

void UIAnimParticleAction::Cache(ObjectActionMap& resetMap) {
  systems.clear();
  if (!Target()) return;
  for (ParticleSystem* system : Target()->GetComponentsInChildren<ParticleSystem>()) systems.emplace_back(system);
  Register(resetMap, ParticleTag, {this, &UIAnimParticleAction::StopParticles});
}

void UIAnimParticleAction::Perform(float time, Sequence& sequence) {
  if (systems.empty()) return;
  auto act =
      action == ParticleAction::Play ? &UIAnimParticleAction::PlayParticles
      : action == ParticleAction::Stop
          ? &UIAnimParticleAction::StopParticles
          : &UIAnimParticleAction::EmitParticles;
  InsertCallback(time, sequence, {this, act}, CallbackKind::Event);
}

void UIAnimParticleAction::PlayParticles() {
  if (clearOnPlay) StopParticles();
  // The list already holds nested systems, so each is played without its children, or a nested one
  // would be started more than once.
  for (auto& system : systems)
    if (system) system->Play(/*withChildren=*/false);
}

void UIAnimParticleAction::StopParticles() {
  for (auto& system : systems)
    if (system) system->Stop(/*withChildren=*/false, /*clear=*/true);
}

void UIAnimParticleAction::EmitParticles() {
  for (auto& system : systems)
    if (system) system->Emit(emitCount);
}

bool UIAnimParticleAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  if (!Target() || !Target()->GetComponentInChildren<ParticleSystem>(/*includeInactive=*/true))
    validationResults.push_back(
        {Target(), "Cant find any particles!", "This action requires some particles as children."});
  // Returns true even after a problem was found, which is reported only through the list.
  return true;
}

void UIAnimAnimationAction::Cache(ObjectActionMap& resetMap) {
  auto* player = Target() ? Target()->GetComponent<Animation>() : nullptr;
  if (!player) return;
  const Ref<engine::AnimationClip> usual = player->Clip();
  clip = AnimationClip ? AnimationClip : usual;
  // The reset shows the start of the target's default clip, even if the step plays another one.
  if (usual)
    resetMap.SetTagAction(
        player, "Animation", Step().StartTime(),
        {this, [this, usual] {
           if (Target()) usual->Sample(*Target(), 0);
         }});
}

void UIAnimAnimationAction::Prepare(ObjectActionMap& preparationMap) {
  // Cache sets the clip only after it has found an Animation on the target, which serves as the
  // key here.
  if (clip)
    preparationMap.SetTagAction(
        Target()->GetComponent<Animation>(), "Animation", Step().StartTime(), {this, [this] { Show(0); }});
}

void UIAnimAnimationAction::Perform(float time, Sequence& sequence) {
  if (!clip) return;
  Tween tween = Progress({this, &UIAnimAnimationAction::Show});
  sequence.Insert(time, SetStepSettings(tween, Ease));
}

void UIAnimAnimationAction::Show(float share) {
  // A share of 0.5 in a clip of 0.8 seconds samples it at 0.4 seconds.
  if (Target()) clip->Sample(*Target(), share * clip->length);
}

bool UIAnimAnimationAction::ValidateAction(std::vector<ValidationResult>& validationResults) const {
  if (Target() && !Target()->GetComponent<Animation>())
    validationResults.push_back(
        {Target(), "Missing Animation", "This action requires an Animation component to function."});
  return true;
}

}  // namespace lumaro
