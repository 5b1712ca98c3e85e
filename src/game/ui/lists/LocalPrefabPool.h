#pragma once
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

// Copies of one template that a widget reuses. Each redraw takes them in order and hides the rest:
//   pool.ResetIndex();   for (auto& reward : rewards) pool.GetNext()->Setup(reward);   pool.HideRemaining();
template <class TComponent>
class LocalPrefabPool {
 public:
  LocalPrefabPool() = default;
  // Without a parent, the copies become siblings of the template. The template itself is hidden.
  LocalPrefabPool(EngineFactory* engineFactory, const Ref<TComponent>& prefab, const Ref<Transform>& parent = nullptr)
      : engineFactory(engineFactory),
        prefab(prefab),
        parent(parent ? parent : Ref<Transform>(prefab->Placement()->Parent())) {
    if (prefab->Placement()->Parent()) prefab->Owner()->SetActive(false);
  }

  void ResetIndex() { nextIndex = 0; }
  TComponent* GetNext() {  // null when the template was destroyed
    if (!prefab) return nullptr;
    if (nextIndex == objects.size()) objects.emplace_back();
    Ref<TComponent>& next = objects[nextIndex++];
    if (!next) next = engineFactory->InstantiateFromPrefab(prefab, parent);
    next->Owner()->SetActive(true);
    return next.get();
  }
  void HideRemaining() {
    for (const Ref<TComponent>& object : std::span(objects).subspan(nextIndex))
      if (object) object->Owner()->SetActive(false);
  }
  void HideAll() {
    ResetIndex();
    HideRemaining();
  }
  int NumVisibleItems() const { return static_cast<int>(nextIndex); }
  std::vector<Ref<TComponent>> GetVisibleItems() const {
    return {objects.begin(), objects.begin() + NumVisibleItems()};
  }

 private:
  Weak<EngineFactory> engineFactory;
  Ref<TComponent> prefab;
  Ref<Transform> parent;
  std::vector<Ref<TComponent>> objects;
  std::size_t nextIndex = 0;
};

}  // namespace lumaro
