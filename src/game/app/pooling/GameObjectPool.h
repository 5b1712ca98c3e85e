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

// Keeps copies of templates asleep instead of destroying them, and hands them out again.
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
  // Placed in the parent where the flags say so, else in the world.
  SceneObject* TryGet(const Ref<SceneObject>& prefab, const Ref<Transform>& parent, Vec3 position, Quat rotation,
                      bool posIsLocal, bool rotIsLocal = false, bool worldPositionStays = true);
  template <class T>  // by one of the template's components, as the T of the copy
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
  // An effect, which returns by itself.
  PooledParticle* TryGetParticle(const Ref<SceneObject>& prefab, const Ref<Transform>& parent = nullptr);
  PooledParticle* TryGetParticle(const Ref<SceneObject>& prefab, Vec3 position, Quat rotation,
                                 const Ref<Transform>& parent = nullptr, bool worldPositionStays = true);
  PooledParticle* TryGetParticle(
      const Ref<SceneObject>& prefab, const Ref<Transform>& parent, Vec3 position, Quat rotation, bool posIsLocal,
      bool rotIsLocal = false, bool worldPositionStays = true);

  void PrePool(SceneObject* prefab, int count, PrePoolMode mode = PrePoolMode::EnsureCapacity);
  PrefabPool& GetOrCreatePool(SceneObject& prefab);
  const std::vector<Ref<PrefabPool>>& PrefabPools() const { return pools; }
  static void Release(SceneObject* gameObject);  // one that no pool has made is destroyed
  static void Release(IPoolableGameObject* poolable) {
    if (poolable) Release(poolable->gameObject());
  }

  // Where copies lie while they sleep, and those without a parent while they are awake. The pool makes and destroys
  // them, unless others are set.
  Transform* SleptContainer() { return sleptContainer.Get("SleepingPooledGameObjects", /*active=*/false); }
  Transform* AwakeContainer() { return awakeContainer.Get("AwakePooledGameObjects", /*active=*/true); }
  void SetSleptContainer(const Ref<Transform>& container) { sleptContainer = {container, /*autoManaged=*/false}; }
  void SetAwakeContainer(const Ref<Transform>& container) { awakeContainer = {container, /*autoManaged=*/false}; }
  void SetFactory(const Ref<IPooledObjectFactory>& maker) { factory = maker; }
  bool IsDisposed() const { return isDisposed; }
  virtual void Dispose();  // what is handed out stays, and is destroyed on its return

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
