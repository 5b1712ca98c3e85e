#pragma once
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

// A particle effect from a pool. It starts when it is taken from the pool, and returns to the pool when its last
// particle has disappeared.
class PooledParticle : public Component, public IPoolableGameObject {
 public:
  static inline Static<bool> StopAllForDebug;  // debug builds: returns all effects to their pools at once

  void OnCreated() override;
  virtual void Stop();  // creates no new particles; existing ones remain until they disappear
  void OnPoolAwake() override;
  void OnPoolSleep() override { AutoRelease = true; }
  void OnLateUpdate() override;
  void DisableAutoRelease() { AutoRelease = false; }  // until Stop is called or the effect is used again
  SceneObject* gameObject() override { return Owner().get(); }

 protected:
  virtual void Destroy();

 private:
  bool AllDead() const;
  bool AutoRelease = true;
  std::vector<Ref<ParticleSystem>> particles;
};

}  // namespace lumaro
