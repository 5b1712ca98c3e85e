#pragma once
#include <map>

#include "core/tasks/TaskRunner.h"
#include "engine/app/PlatformServices.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
class VexorPlayerData;
}  // namespace logic
struct VideoAdPaidRevenueEvent;

// Starts Firebase, the cloud service for push notifications and analytics. Firebase must check the device before it can
// be used, once in each session.
class FirebaseController final : public Object {
 public:
  enum class DependencyCheckState { NotYetRun, CheckingDependencies, CheckComplete, Error };

  void EnsureInitialised();
  bool IsReady() const { return dependencyCheckState == DependencyCheckState::CheckComplete; }
  bool HasFailed() const { return dependencyCheckState == DependencyCheckState::Error; }
  // Called on the main thread. If Firebase is ready, it is called at once. If the check fails, it is never called.
  void AddIsReadyCallback(const Callback<>& callback);
  void RemoveIsReadyCallback(const Callback<>& callback) { onReadyCallbacks.Remove(callback); }
  std::string Status() const;  // for developers

 private:
  Task<> CheckDependencies();

  Inject<ICoroutineRunner> coroutineRunner;
  DependencyCheckState dependencyCheckState = DependencyCheckState::NotYetRun;
  Signal<> onReadyCallbacks;
};

// Sends events to Firebase. They are ignored while it is not ready, or if it is switched off for this device.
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
  void OnFirebaseReady();

  Inject<FirebaseController> firebaseController;
  Inject<logic::VexorPlayerData> vexorPlayerData;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<Signal<VideoAdPaidRevenueEvent>> videoAdPaidRevenue;
};

}  // namespace lumaro
