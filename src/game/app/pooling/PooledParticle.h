#pragma once
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

// An effect from a pool: it starts when it is handed out, and goes back by itself when its last particle has died.
class PooledParticle : public Component, public IPoolableGameObject {
 public:
  static inline Static<bool> StopAllForDebug;  // debug builds: all of them go back at once

  void OnCreated() override;
  virtual void Stop();  // no new particles; those that live play out
  void OnPoolAwake() override;
  void OnPoolSleep() override { AutoRelease = true; }
  void OnLateUpdate() override;
  void DisableAutoRelease() { AutoRelease = false; }  // until Stop or its next use
  SceneObject* gameObject() override { return Owner().get(); }

 protected:
  virtual void Destroy();

 private:
  bool AllDead() const;
  bool AutoRelease = true;
  std::vector<Ref<ParticleSystem>> particles;
};

}  // namespace lumaro
