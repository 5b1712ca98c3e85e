#include "game/app/pooling/GameObjectPool.h"

#include "game/app/GameObjectUtils.h"
#include "game/app/pooling/PooledParticle.h"
#include "game/app/pooling/PoolingSettings.h"
#include "game/app/pooling/PrefabPool.h"

namespace lumaro {

static constexpr auto CH = "Pool";

PrefabPool& GameObjectPool::GetOrCreatePool(SceneObject& prefab) {
  PrefabPool*& pool = poolsByInstanceId[prefab.InstanceId()];
  if (!pool) {
    pools.push_back(New<PrefabPool>());
    pool = pools.back().get();
    pool->PrefabId = prefab.InstanceId();
    pool->Parent = this;
    pool->HasPoolInterface = prefab.GetComponent<IPoolableGameObject>() != nullptr;
    SetupPoolSettings(*pool, prefab);
    if (PoolTracker) PoolTracker->PrefabPoolCreated(pool->PrefabId, prefab);
  }
  return *pool;
}

void GameObjectPool::SetupPoolSettings(PrefabPool& pool, const SceneObject& prefab) {
  auto* settings = prefab.GetComponent<PoolingSettings>();
  pool.MaxCreateSize = settings ? settings->MaxCreateSize : DefaultMaxCreateSize;
  pool.MaxPoolSize = settings ? settings->MaxPoolSize : DefaultMaxPoolSize;
  pool.SimulateAwakeStart = settings && settings->SimulateAwakeStart;
}

SceneObject* GameObjectPool::TryGet(const Ref<SceneObject>& prefab, Vec3 position, Quat rotation,
                                    const Ref<Transform>& parent, bool worldPositionStays) {
  return prefab ? GetOrCreatePool(*prefab).TryGet(*prefab, parent.get(), position, rotation, worldPositionStays)
                : nullptr;
}

SceneObject* GameObjectPool::TryGet(const Ref<SceneObject>& prefab, const Ref<Transform>& parent,
                                    bool worldPositionStays) {
  if (!parent) return TryGet(prefab, {}, {}, nullptr, /*worldPositionStays=*/true);
  return TryGet(prefab, parent->Position(), parent->Rotation(), parent, worldPositionStays);
}

SceneObject* GameObjectPool::TryGet(const Ref<SceneObject>& prefab, const Ref<Transform>& parent, Vec3 position,
                                    Quat rotation, bool posIsLocal, bool rotIsLocal, bool worldPositionStays) {
  if (parent && posIsLocal) position = parent->TransformPoint(position);
  if (parent && rotIsLocal) rotation = parent->Rotation() * rotation;
  return TryGet(prefab, position, rotation, parent, worldPositionStays);
}

void GameObjectPool::WarnOfMissing(const std::string& component, const SceneObject& prefab) {
  Logger::WarnCh(CH, "Missing component", component, "in", prefab.Name());
}

PooledParticle* GameObjectPool::ParticleOf(SceneObject* instance) {
  if (!instance) return nullptr;
  auto* particle = instance->GetComponent<PooledParticle>();
  if (particle) return particle;
  particle = instance->AddComponent<PooledParticle>();
  particle->OnPoolAwake();
  instance->GetComponent<PooledGameObject>()->Pool->HasPoolInterface = true;
  return particle;
}

PooledParticle* GameObjectPool::TryGetParticle(const Ref<SceneObject>& prefab, const Ref<Transform>& parent) {
  return ParticleOf(TryGet(prefab, parent));
}

PooledParticle* GameObjectPool::TryGetParticle(const Ref<SceneObject>& prefab, Vec3 position, Quat rotation,
                                               const Ref<Transform>& parent, bool worldPositionStays) {
  return ParticleOf(TryGet(prefab, position, rotation, parent, worldPositionStays));
}

PooledParticle* GameObjectPool::TryGetParticle(
    const Ref<SceneObject>& prefab, const Ref<Transform>& parent, Vec3 position, Quat rotation, bool posIsLocal,
    bool rotIsLocal, bool worldPositionStays) {
  return ParticleOf(TryGet(prefab, parent, position, rotation, posIsLocal, rotIsLocal, worldPositionStays));
}

void GameObjectPool::PrePool(SceneObject* prefab, int count, PrePoolMode mode) {
  if (!prefab) return;
  PrefabPool& pool = GetOrCreatePool(*prefab);
  if (mode == PrePoolMode::EnsureCapacity) count -= pool.CreatedCount;
  if (mode == PrePoolMode::EnsureAvailability) count -= pool.AsleepCount();
  if (count >= 1) pool.PrePool(*prefab, count);
}

void GameObjectPool::Release(SceneObject* gameObject) {
  if (!gameObject) return;
  if (auto* pooled = gameObject->GetComponent<PooledGameObject>()) return pooled->Release();
  Logger::WarnCh(CH, "Tried to release GameObject not in pool: ", GetHierarchicalPath(*gameObject));
  Destroy(gameObject);
}

Transform* GameObjectPool::Container::Get(const char* name, bool active) {
  if (!transform && autoManaged) {
    SceneObject* made = SceneObject::Create(name);
    made->SetActive(active);
    transform = made->Transform();
  }
  return transform.get();
}

void GameObjectPool::Container::End() {
  if (autoManaged && transform) Destroy(transform->Owner());
  if (autoManaged) transform = nullptr;
}

void GameObjectPool::Report(void (IPoolTracker::*event)(int, PooledGameObject&), const PrefabPool& pool,
                            PooledGameObject& instance) {
  if (PoolTracker) (PoolTracker.get()->*event)(pool.PrefabId, instance);
}

SceneObject* GameObjectPool::Make(const SceneObject& prefab, Vec3 position, Quat rotation, Transform* parent) {
  return factory ? factory->Instantiate(prefab, position, rotation, parent)
                 : Instantiate(prefab, position, rotation, parent);
}

void GameObjectPool::Dispose() {
  isDisposed = true;
  for (const Ref<PrefabPool>& pool : pools) pool->Dispose();
  poolsByInstanceId.clear();
  awakeContainer.End();
  sleptContainer.End();
}

}  // namespace lumaro
