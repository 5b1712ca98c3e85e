#pragma once
#include "core/callbacks/Listeners.h"
#include "engine/scene/SceneObject.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

// Calls the services of a context in every frame.
//   container.Bind<IDiUpdater>().From<DiEngineBehaviour>().And<IDiLateUpdater>();
class DiEngineBehaviour final : public Component, public IDiUpdater, public IDiLateUpdater {
 public:
  void AddUpdatable(IUpdatableBehaviour* listener) override {
    if (!updates.Contains(listener)) updates.Add(listener);
  }
  void RemoveUpdatable(IUpdatableBehaviour* listener) override { updates.Remove(listener); }
  void AddLateUpdatable(ILateUpdatableBehaviour* listener) override {
    if (!lateUpdates.Contains(listener)) lateUpdates.Add(listener);
  }
  void RemoveLateUpdatable(ILateUpdatableBehaviour* listener) override { lateUpdates.Remove(listener); }
  void OnUpdate() override;
  void OnLateUpdate() override;

 private:
  Listeners<IUpdatableBehaviour> updates;
  Listeners<ILateUpdatableBehaviour> lateUpdates;
};

}  // namespace lumaro
