#pragma once
#include "game/app/pooling/IPoolTracker.h"

namespace lumaro {

// Counts what a pool does, to find good limits:  pool->PoolTracker = New<PoolStatsTracker>();
// It knows the templates whose first copy was asked for after that.
class PoolStatsTracker final : public Object, public IPoolTracker {
 public:
  struct PoolStats {
    std::string PrefabName;
    int NumPrepooled = 0;
    int MaxAwake = 0;  // the most at one time
    int NumAwake = 0;
    int NumAsleep = 0;       // put to sleep less taken from it: below zero when what was made beforehand is in use
    int NumCacheMisses = 0;  // had to be made while the player waited
    void Reset() { *this = {PrefabName}; }
    void ResetHighWater() {
      MaxAwake = NumAwake;
      NumCacheMisses = 0;
    }
  };
  OrderedMap<int, PoolStats> Stats;
  void Reset();
  void ResetHighWater();

  void PrefabPoolCreated(int prefabId, const SceneObject& prefab) override { Stats[prefabId] = {prefab.Name()}; }
  void PoolInstancePrepooled(int prefabId, PooledGameObject&) override;
  void PoolInstanceCreated(int prefabId, PooledGameObject&) override;
  void PoolInstanceUsed(int prefabId, PooledGameObject&) override;
  void PoolInstanceReleasing(int prefabId, PooledGameObject&) override;
  void PoolInstanceDestroying(int prefabId, PooledGameObject&) override;
};

}  // namespace lumaro
