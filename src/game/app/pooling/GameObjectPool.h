#pragma once
#include "game/app/pooling/IPoolTracker.h"

namespace lumaro {

class PooledParticle;

enum class PrePoolMode { EnsureCapacity, EnsureAvailability, IncreaseCapacity };

class IPooledObjectFactory {
 public:
  virtual ~IPooledObjectFactory() = default;
  virtual SceneObject* Instantiate(const SceneObject& prefab, Vec3 position, Quat rotation, Transform* parent) = 0;
};

class GameObjectPoolException final : public Error {
  using Error::Error;
};

// Reuses copies of templates instead of destroying them. A copy is awake while it is in use, and asleep while it waits
// in the pool.
//   SceneObject* note = pool->TryGet(noteTemplate, lane);   ...   GameObjectPool::Release(note);
class GameObjectPool : public Object {
 public:
  int DefaultMaxPoolSize = 0, DefaultMaxCreateSize = 0;  // for templates without PoolingSettings; 0: no limit
  bool ReparentInPool = true;
  Signal<PooledGameObject*> InstanceCreated, InstanceReused, InstanceSlept;
  Ref<IPoolTracker> PoolTracker;

  SceneObject* TryGet(const Ref<SceneObject>& prefab, Vec3 position, Quat rotation,
                      const Ref<Transform>& parent = nullptr, bool worldPositionStays = true);
  SceneObject* TryGet(const Ref<SceneObject>& prefab, const Ref<Transform>& parent = nullptr,
                      bool worldPositionStays = true);
  // With the flags, position and rotation are relative to the parent; otherwise they are in world space.
  SceneObject* TryGet(const Ref<SceneObject>& prefab, const Ref<Transform>& parent, Vec3 position, Quat rotation,
                      bool posIsLocal, bool rotIsLocal = false, bool worldPositionStays = true);
  template <class T>  // `prefab` is a component of the template; returns the same component of the copy
  T* TryGet(const Ref<T>& prefab, const Ref<Transform>& parent = nullptr, bool worldPositionStays = true) {
    return prefab ? ComponentOf<T>(TryGet(prefab->Owner(), parent, worldPositionStays), *prefab->Owner()) : nullptr;
  }
  template <class T>
  T* TryGet(const Ref<T>& prefab, const Ref<Transform>& parent, Vec3 position, Quat rotation, bool posIsLocal,
            bool rotIsLocal = false, bool worldPositionStays = true) {
    return prefab ? ComponentOf<T>(
                        TryGet(prefab->Owner(), parent, position, rotation, posIsLocal, rotIsLocal, worldPositionStays),
                        *prefab->Owner())
                  : nullptr;
  }
  // Returns an effect that goes back to the pool when it has ended.
  PooledParticle* TryGetParticle(const Ref<SceneObject>& prefab, const Ref<Transform>& parent = nullptr);
  PooledParticle* TryGetParticle(const Ref<SceneObject>& prefab, Vec3 position, Quat rotation,
                                 const Ref<Transform>& parent = nullptr, bool worldPositionStays = true);
  PooledParticle* TryGetParticle(
      const Ref<SceneObject>& prefab, const Ref<Transform>& parent, Vec3 position, Quat rotation, bool posIsLocal,
      bool rotIsLocal = false, bool worldPositionStays = true);

  void PrePool(SceneObject* prefab, int count, PrePoolMode mode = PrePoolMode::EnsureCapacity);
  PrefabPool& GetOrCreatePool(SceneObject& prefab);
  const std::vector<Ref<PrefabPool>>& PrefabPools() const { return pools; }
  static void Release(SceneObject* gameObject);  // destroys objects that are not from a pool
  static void Release(IPoolableGameObject* poolable) {
    if (poolable) Release(poolable->gameObject());
  }

  // The parents of sleeping copies, and of awake copies without another parent. The pool creates and destroys them,
  // unless the setters below were called.
  Transform* SleptContainer() { return sleptContainer.Get("SleepingPooledGameObjects", /*active=*/false); }
  Transform* AwakeContainer() { return awakeContainer.Get("AwakePooledGameObjects", /*active=*/true); }
  void SetSleptContainer(const Ref<Transform>& container) { sleptContainer = {container, /*autoManaged=*/false}; }
  void SetAwakeContainer(const Ref<Transform>& container) { awakeContainer = {container, /*autoManaged=*/false}; }
  void SetFactory(const Ref<IPooledObjectFactory>& maker) { factory = maker; }
  bool IsDisposed() const { return isDisposed; }
  virtual void Dispose();  // copies in use remain, and are destroyed when they are released

 protected:
  virtual void SetupPoolSettings(PrefabPool& pool, const SceneObject& prefab);

 private:
  friend class PrefabPool;
  struct Container {
    Ref<Transform> transform;
    bool autoManaged = true;
    Transform* Get(const char* name, bool active);
    void End();
  };
  template <class T>
  static T* ComponentOf(SceneObject* instance, const SceneObject& prefab) {
    T* component = instance ? instance->GetComponent<T>() : nullptr;
    if (instance && !component) WarnOfMissing(FullName(KeyOf<T>()), prefab);
    return component;
  }
  static void WarnOfMissing(const std::string& component, const SceneObject& prefab);
  PooledParticle* ParticleOf(SceneObject* instance);
  SceneObject* Make(const SceneObject& prefab, Vec3 position, Quat rotation, Transform* parent);
  void Report(void (IPoolTracker::*event)(int, PooledGameObject&), const PrefabPool& pool, PooledGameObject& instance);

  std::vector<Ref<PrefabPool>> pools;
  std::unordered_map<int, PrefabPool*> poolsByInstanceId;
  Container sleptContainer, awakeContainer;
  Ref<IPooledObjectFactory> factory;
  bool isDisposed = false;
};

}  // namespace lumaro
