#pragma once
#include "game/app/pooling/GameObjectPool.h"
#include "game/app/pooling/PrefabPool.h"
#include "game/ui/lists/IListFiller.h"

namespace lumaro {

// Fills a list with rows of the class T. The rows are copies of one template and are reused. To use it, derive a class,
// implement GetItemCount and FillItem, and call SetDirty after each change of the data. Filters and a sort function
// decide which entries the list shows and in which order.
template <class T>
class BaseListFiller : public Component, public IListFiller {
 public:
  Signal<T*> SigItemSpawned, SigItemDespawned;
  Signal<T*, int> SigItemSelected;  // the number says which part of the row was pressed

  void SetDirty() { sigDirty.Dispatch(); }
  void Filter(bool enable, const Func<bool, int>& filter) {  // the filter gets an index into the data
    if (!filter) return;
    const bool known = std::ranges::count(filterFuncs, filter) > 0;
    if (enable && known) return;
    if (enable) filterFuncs.push_back(filter);
    else std::erase(filterFuncs, filter);
    SetDirty();
  }
  void RemoveFilter(const Func<bool, int>& filter) { Filter(false, filter); }
  void RemoveAllFilters() {
    filterFuncs.clear();
    SetDirty();
  }
  // Gets two indices into the data; null: keeps the order of the data.
  void Sort(const Func<bool, int, int>& comesBefore) {
    sortFunc = comesBefore;
    SetDirty();
  }

  Signal<>& SigDirty() override { return sigDirty; }
  int GetBaseItemCount() override {
    useIndices = !filterFuncs.empty() || sortFunc;
    if (!useIndices) return GetItemCount();
    indices.clear();
    for (int i = 0; i < GetItemCount(); ++i)
      if (std::ranges::all_of(filterFuncs, [i](const auto& accepts) { return accepts(i); })) indices.push_back(i);
    if (sortFunc) std::ranges::sort(indices, [this](int a, int b) { return sortFunc(a, b); });
    return static_cast<int>(indices.size());
  }
  void FillBaseItem(int index, IListItem* item) override {
    const bool mapped = useIndices && index < static_cast<int>(indices.size());
    FillItem(mapped ? indices[index] : index, static_cast<T*>(item));
  }
  IListItem* SpawnBaseItem(int index, const Ref<Transform>& parent) override {
    if (!pool) {
      Logger::Error(FlowListErrors::GetErrorCode(FlowListErrors::ErrorCodes::GameObjectPoolIsNull),
                    Concat("No game object pool found for list filler '", Name(), "'!"));
      return nullptr;
    }
    const Ref<T> original = GetItemPrefab(index);
    T* item = pool->TryGet(original, parent, /*worldPositionStays=*/false);
    if (!item) return nullptr;
    item->SetIndex(index);
    item->SigSelected().AddUnique(this, &BaseListFiller::OnSelected);
    SigItemSpawned.Dispatch(item);
    return item;
  }
  void DespawnBaseItem(IListItem* item) override {
    item->SigSelected().Remove(this, &BaseListFiller::OnSelected);
    SigItemDespawned.Dispatch(static_cast<T*>(item));
    GameObjectPool::Release(item->Area()->Owner().get());
  }
  int GetIndexDeltaAfterUpdate(int) override { return 0; }
  bool CanSpawnItem() override { return pool && !pool->IsDisposed(); }

  void OnCreated() override {
    if (!pool) InitialisePool();
    if (prefab) prefab->Owner()->SetActive(false);
  }
  void OnDestroyed() override {
    if (pool) pool->Dispose();
  }

 protected:
  virtual void InitialisePool() { pool = New<GameObjectPool>(); }
  virtual void OnItemSelected(T* item, int actionId) { SigItemSelected.Dispatch(item, actionId); }
  virtual void FillItem(int index, T* item) = 0;  // index: the entry's index in the data
  virtual int GetItemCount() = 0;
  virtual Ref<T> GetItemPrefab(int) { return prefab; }  // the argument is the row's index in the list

  Ref<T> prefab;
  Ref<GameObjectPool> pool;

 private:
  void OnSelected(IListItem* item, int actionId) { OnItemSelected(static_cast<T*>(item), actionId); }
  Signal<> sigDirty;
  std::vector<Func<bool, int>> filterFuncs;
  Func<bool, int, int> sortFunc;
  bool useIndices = false;
  std::vector<int> indices;

 public:
  using Authored = Fields<Component, &BaseListFiller::prefab>;
};

}  // namespace lumaro
