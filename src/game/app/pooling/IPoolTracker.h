#pragma once
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

// Hears what a pool does with its copies, by the number of their template.
class IPoolTracker {
 public:
  virtual ~IPoolTracker() = default;
  virtual void PrefabPoolCreated(int prefabId, const SceneObject& prefab) = 0;
  virtual void PoolInstancePrepooled(int prefabId, PooledGameObject& instance) = 0;
  virtual void PoolInstanceCreated(int prefabId, PooledGameObject& instance) = 0;
  virtual void PoolInstanceUsed(int prefabId, PooledGameObject& instance) = 0;        // taken from its sleep
  virtual void PoolInstanceReleasing(int prefabId, PooledGameObject& instance) = 0;   // goes back to sleep
  virtual void PoolInstanceDestroying(int prefabId, PooledGameObject& instance) = 0;  // had no room
};

}  // namespace lumaro
