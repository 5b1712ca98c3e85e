#pragma once
#include "core/objects/New.h"

namespace core {

// An object that is told when it leaves the pool and when it returns.
class IInstancePoolable {
 public:
  virtual ~IInstancePoolable() = default;
  virtual void OnPoolAwake() = 0;
  virtual void OnPoolSleep() = 0;
};

// Keeps used objects and hands them out again, the last returned first. There is one pool for each class.
//   auto popup = InstancePools::Shared().GetOrCreate<ScorePopup>();    ... InstancePools::Shared().Return(popup);
class InstancePools {
 public:
  static InstancePools& Shared();
  int MaxInstances = 128;  // for each class; further returned objects are freed

  template <class T>
  Ref<T> GetOrCreate() {
    Ref<T> instance = static_cast<T*>(Take(TypeOf<T>()).get());
    if (!instance) instance = New<T>();
    if (auto* poolable = As<IInstancePoolable>(instance)) poolable->OnPoolAwake();
    return instance;
  }
  template <class T>
  void CreatePool(int count) {  // fills the pool with this many objects
    auto& pool = poolsByType[TypeOf<T>()];
    while (static_cast<int>(pool.size()) < count) pool.push_back(New<T>());
  }
  void Return(const Ref<Object>& pooledObject);
  void Clear() { poolsByType.clear(); }

 private:
  Ref<Object> Take(Type type);
  std::unordered_map<Type, std::vector<Ref<Object>>> poolsByType;
};

}  // namespace core
