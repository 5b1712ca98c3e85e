#pragma once
#include <map>

#include "core/tasks/TaskRunner.h"
#include "engine/platform/PlatformServices.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
class VexorPlayerData;
}  // namespace logic
struct VideoAdPaidRevenueEvent;

// The cloud platform of push messages and analytics has to check the device before anybody may use it. Once in a
// session.
class FirebaseController final : public Object {
 public:
  enum class DependencyCheckState { NotYetRun, CheckingDependencies, CheckComplete, Error };

  void EnsureInitialised();
  bool IsReady() const { return dependencyCheckState == DependencyCheckState::CheckComplete; }
  bool HasFailed() const { return dependencyCheckState == DependencyCheckState::Error; }
  // on the main thread; at once when it is ready, never when the check fails
  void AddIsReadyCallback(const Callback<>& callback);
  void RemoveIsReadyCallback(const Callback<>& callback) { onReadyCallbacks.Remove(callback); }
  std::string Status() const;  // for developers

 private:
  Task<> CheckDependencies();

  Inject<ICoroutineRunner> coroutineRunner;
  DependencyCheckState dependencyCheckState = DependencyCheckState::NotYetRun;
  Signal<> onReadyCallbacks;
};

// Events for that platform. They are dropped while it is not ready, or not wanted on this device.
class FirebaseAnalyticsController final : public Object {
 public:
  void Initialise();
  bool ShouldSendAnalytics() const;
  void SendEvent(const std::string& eventName, const std::map<std::string, std::string>& eventValues);
  void OnVideoAdPaidRevenueEvent(const Ads::Revenue& impression);
  void SendTestEvent();        // for developers
  std::string Status() const;  // for developers
  void OnInjected() override;

 private:
  Inject<FirebaseController> firebaseController;
  Inject<logic::VexorPlayerData> vexorPlayerData;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<VideoAdPaidRevenueEvent>> videoAdPaidRevenue;
};

}  // namespace lumaro
