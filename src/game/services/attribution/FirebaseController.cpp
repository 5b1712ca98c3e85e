#include "game/services/attribution/FirebaseController.h"

#include <atomic>

#include "game/services/attribution/VideoAdEvents.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorPlayerData.h"

namespace lumaro {

static constexpr auto kControllerChannel = "Firebase";
static constexpr int kNoAnswerYet = -1;

static CloudPlatform& Cloud() { return *PlatformServices::Current().cloudPlatform; }

static std::string NameOfCloudStatus(int status) {
  constexpr const char* kNames[] = {
      "Available",           "UnavailableDisabled",   "UnavailableInvalid",
      "UnavilableMissing",   "UnavailablePermission", "UnavailableUpdaterequired",
      "UnavailableUpdating", "UnavailableOther"};
  return status >= 0 && status < std::ssize(kNames) ? kNames[status] : Concat(status);
}

void FirebaseController::EnsureInitialised() {
  if (dependencyCheckState != DependencyCheckState::NotYetRun) return;
  Logger::LogCh(kControllerChannel, "Initialising Firebase DefaultInstance");
  coroutineRunner->StartCoroutine(CheckDependencies());
}

// The platform answers on another thread, and perhaps after the session's end. So the task shares only a number with
// it.
Task<> FirebaseController::CheckDependencies() {
  dependencyCheckState = DependencyCheckState::CheckingDependencies;
  Logger::LogCh(kControllerChannel, "Checking Firebase Dependencies");
  auto status = std::make_shared<std::atomic<int>>(kNoAnswerYet);
  Cloud().CheckDependencies([status](int answer) { *status = answer; });
  while (*status == kNoAnswerYet) co_await NextFrame();
  if (*status != kCloudAvailable) {
    dependencyCheckState = DependencyCheckState::Error;
    Logger::ErrorCh(
        kControllerChannel, 0, "Could not resolve all Firebase dependencies: " + NameOfCloudStatus(*status));
    co_return;
  }
  Logger::LogCh(kControllerChannel, "Check Firebase Dependencies Complete");
  dependencyCheckState = DependencyCheckState::CheckComplete;
  onReadyCallbacks.Dispatch();
  onReadyCallbacks.RemoveAll();
}

void FirebaseController::AddIsReadyCallback(const Callback<>& callback) {
  if (!callback) return;
  if (IsReady()) callback();
  else onReadyCallbacks.AddUnique(callback);
}

std::string FirebaseController::Status() const {
  const bool hasInstance = dependencyCheckState != DependencyCheckState::NotYetRun;
  return Concat(
      "FirebaseAnalytics\n NeedsFirebaseInitialising:", true,
      "\n dependencyCheckState:", EnumName(dependencyCheckState), "\n appInstance:", hasInstance ? "NOT NULL" : "NULL");
}

void FirebaseAnalyticsController::OnInjected() {
  videoAdPaidRevenue->Add(
      {this, [this](const VideoAdPaidRevenueEvent& paid) { OnVideoAdPaidRevenueEvent(paid.ImpressionData); }});
}

void FirebaseAnalyticsController::Initialise() {
  if (featureFlags->FirebaseAnalyticsEnabled())
    firebaseController->AddIsReadyCallback({this, &FirebaseAnalyticsController::OnFirebaseReady});
}

void FirebaseAnalyticsController::OnFirebaseReady() {
  Cloud().SetCollectionEnabled(true);
  Cloud().SetUserId(vexorPlayerData->Clide());
}

bool FirebaseAnalyticsController::ShouldSendAnalytics() const {
  return featureFlags->FirebaseAnalyticsEnabled() && firebaseController->IsReady();
}

void FirebaseAnalyticsController::SendEvent(
    const std::string& eventName, const std::map<std::string, std::string>& eventValues) {
  if (!ShouldSendAnalytics()) return;
  std::vector<CloudPlatform::Value> parameters;
  for (const auto& [name, value] : eventValues)
    if (!name.empty()) parameters.emplace_back(name, value);
  Cloud().LogEvent(eventName, parameters);
  Logger::InfoCh(kControllerChannel, Concat("Firebase Analytics Event:", eventName));
}

void FirebaseAnalyticsController::OnVideoAdPaidRevenueEvent(const Ads::Revenue& impression) {
  if (!ShouldSendAnalytics()) return;
  Cloud().LogEvent(
      "ad_impression",
      {{"ad_platform", "AppLovin"},
       {"ad_source", impression.network},
       {"ad_unit_name", impression.unit},
       {"ad_format", impression.format},
       {"value", impression.revenue},
       {"currency", "USD"}});
}

void FirebaseAnalyticsController::SendTestEvent() {
  if (ShouldSendAnalytics()) Cloud().LogEvent("TESTING FIREBASE", {});
}

std::string FirebaseAnalyticsController::Status() const {
  return Concat("FirebaseAnalytics\n ShouldSendAnalytics:", ShouldSendAnalytics());
}

}  // namespace lumaro
