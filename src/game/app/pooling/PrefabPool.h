#pragma once
#include "game/app/pooling/GameObjectPool.h"

namespace lumaro {

// The copies of one template: those asleep, and a count of all that exist.
class PrefabPool final : public Object {
 public:
  int PrefabId = 0;
  Weak<GameObjectPool> Parent;
  int MaxCreateSize = 0, MaxPoolSize = 0;  // 0: no limit
  bool SimulateAwakeStart = false, HasPoolInterface = false;
  int CreatedCount = 0;  // awake or asleep
  int AsleepCount() const { return static_cast<int>(asleepPool.size()); }
  bool IsAcceptingReturnedObjects() const { return Parent && !Parent->IsDisposed(); }

  SceneObject* TryGet(SceneObject& prefab, Transform* parent, Vec3 position, Quat rotation, bool worldPositionStays);
  void PrePool(SceneObject& prefab, int count);
  void Release(PooledGameObject& instance);
  void Dispose();

 private:
  void Check(const SceneObject& prefab, const char* purpose) const;
  PooledGameObject* Create(const SceneObject& prefab, Vec3 position, Quat rotation, Transform* parent);
  PooledGameObject* Dequeue();  // the last that fell asleep
  void PutToSleep(PooledGameObject& instance);
  void OnInstanceDestroyed() { --CreatedCount; }

  std::vector<Ref<PooledGameObject>> asleepPool;
  static inline Static<std::uint32_t> previousUid;
};

}  // namespace lumaro
