#pragma once

namespace lumaro {

// A service that needs a call in every frame. It registers with the updater of its context:
//   Inject<IDiUpdater> updater;      void OnInjected() override { updater->AddUpdatable(this); }
class IUpdatableBehaviour {
 public:
  virtual void Update() = 0;

 protected:
  ~IUpdatableBehaviour() = default;
};

class ILateUpdatableBehaviour {
 public:
  virtual void LateUpdate() = 0;  // called after the Update of all services

 protected:
  ~ILateUpdatableBehaviour() = default;
};

// Calls the registered services in the order in which they were added.
class IDiUpdater {
 public:
  virtual void AddUpdatable(IUpdatableBehaviour* listener) = 0;
  virtual void RemoveUpdatable(IUpdatableBehaviour* listener) = 0;

 protected:
  ~IDiUpdater() = default;
};

class IDiLateUpdater {
 public:
  virtual void AddLateUpdatable(ILateUpdatableBehaviour* listener) = 0;
  virtual void RemoveLateUpdatable(ILateUpdatableBehaviour* listener) = 0;

 protected:
  ~IDiLateUpdater() = default;
};

}  // namespace lumaro
