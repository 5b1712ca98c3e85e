#pragma once
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

// Receives the events of a pool. `prefabId` identifies the template.
class IPoolTracker {
 public:
  virtual ~IPoolTracker() = default;
  virtual void PrefabPoolCreated(int prefabId, const SceneObject& prefab) = 0;
  virtual void PoolInstancePrepooled(int prefabId, PooledGameObject& instance) = 0;
  virtual void PoolInstanceCreated(int prefabId, PooledGameObject& instance) = 0;
  virtual void PoolInstanceUsed(int prefabId, PooledGameObject& instance) = 0;  // a copy from the pool is used again
  virtual void PoolInstanceReleasing(int prefabId, PooledGameObject& instance) = 0;   // the copy returns to the pool
  virtual void PoolInstanceDestroying(int prefabId, PooledGameObject& instance) = 0;  // the pool was full
};

}  // namespace lumaro
