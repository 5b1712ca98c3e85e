/*
 * Lends copies of one template and takes them back, so that a used copy can be shown again without
 * being built anew. TryGet wakes a sleeping copy from asleepPool or has Create build one. Release
 * hands a copy to PutToSleep, or destroys it when the pool is full. The asleep flag and asleepPool
 * change together: PutToSleep sets the flag and adds the copy, Dequeue clears the flag and removes
 * it.
 */
#include "game/app/pooling/PrefabPool.h"

#include "game/app/pooling/PoolingSettings.h"

namespace lumaro {

// Parent is tested first, so callers may use it freely after this call. With ids 5 and 7 and a
// template named Box, the message from TryGet ends in "5 vs 7 to TryGet Box".
void PrefabPool::Check(const SceneObject& prefab, const char* purpose) const {
  if (!Parent) throw GameObjectPoolException("Game Object Pool already destroyed");
  if (Parent->IsDisposed()) throw GameObjectPoolException("Game Object Pool already disposed");
  if (prefab.InstanceId() != PrefabId)
    throw GameObjectPoolException(
        Concat("Instance ids do not match: ", PrefabId, " vs ", prefab.InstanceId(), purpose, prefab.Name()));
}

PooledGameObject* PrefabPool::Create(const SceneObject& prefab, Vec3 position, Quat rotation, Transform* parent) {
  SceneObject* made = Parent->Make(prefab, position, rotation, parent);
  if (auto* settings = made->GetComponent<PoolingSettings>()) Destroy(settings);
  auto* instance = made->GetComponent<PooledGameObject>();
  if (!instance) instance = made->AddComponent<PooledGameObject>();
  instance->Pool = this;
  // CreatedCount goes up here and comes down in this callback, so a destroyed copy makes room
  // under MaxCreateSize.
  instance->Destroyed = {this, &PrefabPool::OnInstanceDestroyed};
  ++CreatedCount;
  return instance;
}

PooledGameObject* PrefabPool::Dequeue() {
  while (!asleepPool.empty()) {
    Ref<PooledGameObject> last = std::move(asleepPool.back());
    asleepPool.pop_back();
    if (!last) continue;  // the copy was destroyed while it was asleep
    last->asleep = false;
    return last.get();
  }
  return nullptr;
}

// Calls these functions again, because some components only set themselves up in their first frame.
static void AwakeAndStartAgain(const SceneObject& instance) {
  // The list is made before the calls, because a component may destroy others in them; the null
  // tests below skip those. Every OnCreated runs before the first OnStarted.
  std::vector<Ref<Component>> components;
  for (Component* each : instance.GetComponentsInChildren<Component>(/*includeInactive=*/true))
    components.push_back(each);
  for (auto& each : components)
    if (each) each->OnCreated();
  for (auto& each : components)
    if (each) each->OnStarted();
}

SceneObject* PrefabPool::TryGet(SceneObject& prefab, Transform* parent, Vec3 position, Quat rotation,
                                bool worldPositionStays) {
  Check(prefab, " to TryGet ");
  if (!parent && Parent->ReparentInPool) parent = Parent->AwakeContainer();

  PooledGameObject* instance = Dequeue();
  if (instance) {
    // The copy is still inactive here, so it already stands in its new place when SetActive wakes
    // it.
    Transform& placement = *instance->Placement();
    if (placement.Parent() != parent) placement.SetParent(parent, worldPositionStays);
    placement.SetPosition(position);
    placement.SetRotation(rotation);
    instance->SetActive(true);
    if (SimulateAwakeStart) AwakeAndStartAgain(*instance->Owner());
    Parent->InstanceReused.Dispatch(instance);
    Parent->Report(&IPoolTracker::PoolInstanceUsed, *this, *instance);
  } else {
    // Copies awake and asleep both count. With MaxCreateSize 3 and three copies in use, a fourth
    // request gets null, which the caller must expect.
    if (MaxCreateSize >= 1 && CreatedCount >= MaxCreateSize) return nullptr;
    instance = Create(prefab, position, rotation, parent);
    instance->SetActive(true);
    Parent->InstanceCreated.Dispatch(instance);
    Parent->Report(&IPoolTracker::PoolInstanceCreated, *this, *instance);
  }
  // Copies are created and put into the pool with their scale in the world.
  if (!worldPositionStays) instance->Placement()->SetLocalScale(prefab.Transform()->LocalScale());
  // Alive and Uid are set before OnPoolAwake, so the parts see the values of this use. All pools
  // draw from one counter, and a reused copy gets a new number.
  instance->Alive = true;
  instance->Uid = ++*previousUid;
  if (HasPoolInterface)
    for (IPoolableGameObject* part : instance->Owner()->GetComponents<IPoolableGameObject>()) part->OnPoolAwake();
  return instance->Owner().get();
}

void PrefabPool::PrePool(SceneObject& prefab, int count) {
  Check(prefab, " to PrePool ");
  for (int i = 0; i < count; ++i) {
    PooledGameObject* instance = Create(prefab, {}, {}, Parent->ReparentInPool ? Parent->SleptContainer() : nullptr);
    PutToSleep(*instance);
    Parent->InstanceCreated.Dispatch(instance);
    Parent->Report(&IPoolTracker::PoolInstancePrepooled, *this, *instance);
  }
}

void PrefabPool::Release(PooledGameObject& instance) {
  // OnPoolSleep may destroy the copy; held tells so afterwards.
  Ref<PooledGameObject> held = &instance;
  if (instance.asleep) return;  // it was already released
  instance.Alive = false;
  if (HasPoolInterface)
    for (IPoolableGameObject* part : instance.Owner()->GetComponents<IPoolableGameObject>()) part->OnPoolSleep();
  if (!held) return;
  // With MaxPoolSize 2 and two copies asleep, a third is destroyed.
  if (MaxPoolSize > 0 && AsleepCount() >= MaxPoolSize) {
    Parent->Report(&IPoolTracker::PoolInstanceDestroying, *this, instance);
    Destroy(instance.Owner());
  } else {
    Parent->Report(&IPoolTracker::PoolInstanceReleasing, *this, instance);
    PutToSleep(instance);
  }
}

void PrefabPool::PutToSleep(PooledGameObject& instance) {
  Ref<PooledGameObject> held = &instance;
  instance.SetActive(false);
  // ForceReparentToPool moves the copy whatever the pool's setting is, and DefaultBehavior follows
  // ReparentInPool. With another value the copy stays under its present parent.
  bool reparent = instance.ReleaseOption == ReleaseOption::ForceReparentToPool ||
                  (instance.ReleaseOption == ReleaseOption::DefaultBehavior && Parent->ReparentInPool);
  if (reparent && instance.Placement()->Parent() != Parent->SleptContainer())
    instance.Placement()->SetParent(Parent->SleptContainer());
  Parent->InstanceSlept.Dispatch(&instance);
  if (!held) return;
  // This comes after the listeners, so a copy that one of them destroyed never enters the list.
  instance.asleep = true;
  asleepPool.push_back(held);
}

// Copies in use are not touched. Their own Release destroys them once the parent pool is gone or
// disposed.
void PrefabPool::Dispose() {
  for (const Ref<PooledGameObject>& instance : asleepPool)
    if (instance) Destroy(instance->Owner());
  asleepPool.clear();
}

}  // namespace lumaro
