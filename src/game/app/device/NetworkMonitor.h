#pragma once
#include "engine/app/Application.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

// Checks every few seconds whether the device reaches the internet. A check in each frame would disturb the frame rate.
class NetworkMonitor final : public Object, public IUpdatableBehaviour {
 public:
  static constexpr double UPDATE_FREQUENCY = 2;  // seconds
  bool AllowUpdate = true;
  NetworkReachability Reachability() const { return reachability; }  // the result of the last check

  void Update() override {
    if (!AllowUpdate || FrameClock::Current().Time() < nextUpdateTime) return;
    nextUpdateTime = FrameClock::Current().Time() + UPDATE_FREQUENCY;
    reachability = Application::InternetReachability();
  }
  void OnInjected() override { updater->AddUpdatable(this); }

 private:
  Inject<IDiUpdater> updater;
  NetworkReachability reachability = NetworkReachability::NotReachable;
  double nextUpdateTime = 0;
};

}  // namespace lumaro
