#pragma once
#include "game/app/pooling/IPoolTracker.h"

namespace lumaro {

// Counts the events of a pool. The numbers help to choose the pool's limits. It only counts templates whose first copy
// is requested after this line:
//   pool->PoolTracker = New<PoolStatsTracker>();
class PoolStatsTracker final : public Object, public IPoolTracker {
 public:
  struct PoolStats {
    std::string PrefabName;
    int NumPrepooled = 0;
    int MaxAwake = 0;  // largest number at the same time
    int NumAwake = 0;
    // Copies that returned to the pool, minus reused ones. It is negative while copies from PrePool are in use.
    int NumAsleep = 0;
    int NumCacheMisses = 0;  // copies that had to be created when they were needed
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
