#include "core/othergames/InstancePools.h"

namespace core {

InstancePools& InstancePools::Shared() {
  static Static<InstancePools> shared;
  return *shared;
}

Ref<Object> InstancePools::Take(Type type) {
  auto& pool = poolsByType[type];
  if (pool.empty()) return nullptr;
  Ref<Object> last = std::move(pool.back());
  pool.pop_back();
  return last;
}

void InstancePools::Return(const Ref<Object>& pooledObject) {
  if (!pooledObject) return;
  auto& pool = poolsByType[pooledObject->GetLife().Type()];
  if (static_cast<int>(pool.size()) < MaxInstances) pool.push_back(pooledObject);
  if (auto* poolable = As<IInstancePoolable>(pooledObject)) poolable->OnPoolSleep();
}

}  // namespace core
