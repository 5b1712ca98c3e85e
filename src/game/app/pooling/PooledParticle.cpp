/*
 * Plays a group of particle systems as one effect and gives the object back when none of them is
 * alive. OnCreated collects the systems, OnPoolAwake starts them, and OnLateUpdate checks each
 * frame whether the effect may go. AutoRelease gates that check, and Stop turns it on again.
 */
#include "game/app/pooling/PooledParticle.h"

#include "engine/app/Application.h"
#include "engine/render/ParticleSystem.h"
#include "game/app/pooling/GameObjectPool.h"

namespace lumaro {

void PooledParticle::OnCreated() {
  particles.clear();
  for (ParticleSystem* each : Owner()->GetComponentsInChildren<ParticleSystem>()) particles.push_back(each);
}

void PooledParticle::OnPoolAwake() {
  for (auto& each : particles)
    if (each && !each->IsPlaying()) each->Play(/*withChildren=*/false);
}

void PooledParticle::Stop() {
  AutoRelease = true;
  if (particles.empty()) return Destroy();
  for (auto& each : particles)
    if (each && each->IsPlaying()) each->Stop(/*withChildren=*/false);
}

bool PooledParticle::AllDead() const {
  // An empty list, or one whose systems were all destroyed, counts as dead.
  return std::ranges::none_of(particles, [](auto& each) { return each && each->IsAlive(/*withChildren=*/false); });
}

void PooledParticle::OnLateUpdate() {
  if (AutoRelease && (AllDead() || (*StopAllForDebug && Application::IsDebugBuild()))) Destroy();
}

void PooledParticle::Destroy() {
  if (auto* pooled = GetComponent<PooledGameObject>()) pooled->Release();
  else engine::Destroy(Owner());
}

}  // namespace lumaro
