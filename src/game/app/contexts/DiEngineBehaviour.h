#pragma once
#include "engine/scene/SceneObject.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

// A list of listeners in the order in which they were added, without repetitions. Listeners may be added and removed
// during a call. An added one is called from the next time on, a removed one is not called any more. A listener is
// removed by itself when its context has ended.
template <class T>
class InterfaceList {
 public:
  void Add(T* listener) {
    if (listener && std::find(list.begin(), list.end(), listener) == list.end()) list.push_back(listener);
  }
  void Remove(T* listener) {
    auto found = std::find(list.begin(), list.end(), listener);
    if (found == list.end()) return;
    if (callsUnderWay > 0) *found = nullptr;
    else list.erase(found);
  }
  template <class F>
  void ForEach(F&& call) {
    ++callsUnderWay;
    for (std::size_t i = 0, count = list.size(); i < count; ++i)
      if (Ref<T> listener = list[i]; CanBeCalled(listener)) call(*listener);
    if (--callsUnderWay == 0) std::erase_if(list, [](const Ref<T>& listener) { return !CanBeCalled(listener); });
  }

 private:
  static bool CanBeCalled(const Ref<T>& listener) { return listener && listener.Whole()->GetLife().CanBeCalled(); }

  std::vector<Ref<T>> list;
  int callsUnderWay = 0;
};

// Calls the services of a context in every frame.
//   container.Bind<IDiUpdater>().From<DiEngineBehaviour>().And<IDiLateUpdater>();
class DiEngineBehaviour final : public Component, public IDiUpdater, public IDiLateUpdater {
 public:
  void AddUpdatable(IUpdatableBehaviour* listener) override { updates.Add(listener); }
  void RemoveUpdatable(IUpdatableBehaviour* listener) override { updates.Remove(listener); }
  void AddLateUpdatable(ILateUpdatableBehaviour* listener) override { lateUpdates.Add(listener); }
  void RemoveLateUpdatable(ILateUpdatableBehaviour* listener) override { lateUpdates.Remove(listener); }
  void OnUpdate() override;
  void OnLateUpdate() override;

 private:
  InterfaceList<IUpdatableBehaviour> updates;
  InterfaceList<ILateUpdatableBehaviour> lateUpdates;
};

}  // namespace lumaro
