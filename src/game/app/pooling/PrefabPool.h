#pragma once
#include "game/app/pooling/GameObjectPool.h"

namespace lumaro {

// The pool of one template: its sleeping copies, and the number of all copies.
class PrefabPool final : public Object {
 public:
  int PrefabId = 0;
  Weak<GameObjectPool> Parent;
  int MaxCreateSize = 0, MaxPoolSize = 0;  // 0: no limit
  bool SimulateAwakeStart = false, HasPoolInterface = false;
  int CreatedCount = 0;  // awake and asleep
  int AsleepCount() const { return static_cast<int>(asleepPool.size()); }
  bool IsAcceptingReturnedObjects() const { return Parent && !Parent->IsDisposed(); }

  SceneObject* TryGet(SceneObject& prefab, Transform* parent, Vec3 position, Quat rotation, bool worldPositionStays);
  void PrePool(SceneObject& prefab, int count);
  void Release(PooledGameObject& instance);
  void Dispose();

 private:
  void Check(const SceneObject& prefab, const char* purpose) const;
  PooledGameObject* Create(const SceneObject& prefab, Vec3 position, Quat rotation, Transform* parent);
  PooledGameObject* Dequeue();  // returns the copy that fell asleep last
  void PutToSleep(PooledGameObject& instance);
  void OnInstanceDestroyed() { --CreatedCount; }

  std::vector<Ref<PooledGameObject>> asleepPool;
  static inline Static<std::uint32_t> previousUid;
};

}  // namespace lumaro
