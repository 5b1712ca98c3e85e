#pragma once
#include "game/app/pooling/PooledGameObject.h"
#include "game/ui/lists/IListFiller.h"

namespace lumaro {

// A row that shows one T, for example a song, a player or a prize. To use it, derive a class and implement Refresh.
// AddListeners and RemoveListeners are the places to listen to changes of the T.
template <class T>
class BaseListItem : public Component, public IListItem, public IPoolableGameObject {
 public:
  using Needs = RectTransform;
  const T& Config() const { return config; }
  virtual void SetConfig(const T& newConfig) {
    if (newConfig == config) return;
    if (config != T() && ActiveAndEnabled()) RemoveListeners();
    config = newConfig;
    if (config != T() && ActiveAndEnabled()) AddListeners();
    Refresh();
  }
  int Index() const override { return index; }
  void SetIndex(int newIndex) override { index = newIndex; }
  Signal<IListItem*, int>& SigSelected() override { return sigSelected; }
  Signal<IListItem*>& SigDirty() override { return sigDirty; }
  Signal<IListItem*>& SigResized() override { return sigResized; }
  RectTransform* Area() override { return As<RectTransform>(Placement()); }
  void Clear() override { SetConfig(T()); }
  void SetDirty() {
    Refresh();
    sigDirty.Dispatch(this);
  }
  virtual void Select(int actionId = 0) { sigSelected.Dispatch(this, actionId); }
  void ForceResize() { sigResized.Dispatch(this); }

  SceneObject* gameObject() override { return Owner().get(); }
  void OnPoolAwake() override {}
  void OnPoolSleep() override { Clear(); }
  void OnEnabled() override {
    if (config != T()) AddListeners();
  }
  void OnDisabled() override {
    if (config != T()) RemoveListeners();
  }
  void OnRectChanged() override {
    if (ActiveAndEnabled() && config != T()) ForceResize();
  }

 protected:
  virtual void AddListeners() {}
  virtual void RemoveListeners() {}

 private:
  T config{};
  int index = 0;
  Signal<IListItem*, int> sigSelected;
  Signal<IListItem*> sigDirty, sigResized;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
