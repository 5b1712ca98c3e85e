#pragma once
#include "engine/app/Application.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

// Whether the device reaches the internet, asked now and then: asking in each frame would cost songs their even frames.
class NetworkMonitor final : public Object, public IUpdatableBehaviour, public IDiDestroyedHandler {
 public:
  static constexpr double UPDATE_FREQUENCY = 2;  // seconds
  bool AllowUpdate = true;
  NetworkReachability Reachability() const { return reachability; }  // as of the last time

  void Update() override {
    if (!AllowUpdate || FrameClock::Current().Time() < nextUpdateTime) return;
    nextUpdateTime = FrameClock::Current().Time() + UPDATE_FREQUENCY;
    reachability = Application::InternetReachability();
  }
  void OnInjected() override { updater->AddUpdatable(this); }
  void OnDiDestroyed() override { updater->RemoveUpdatable(this); }

 private:
  Inject<IDiUpdater> updater;
  NetworkReachability reachability = NetworkReachability::NotReachable;
  double nextUpdateTime = 0;
};

}  // namespace lumaro
