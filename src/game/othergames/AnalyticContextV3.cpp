#include "game/othergames/AnalyticContextV3.h"

#include "engine/app/Application.h"
#include "engine/app/PlatformServices.h"
#include "engine/app/SystemInfo.h"
#include "logic/platform/Text.h"

namespace lumaro::ModelV3 {

AnalyticContext::AnalyticContext(std::string appVersion, Ref<IClock> eventClock) : clock(std::move(eventClock)) {
  TO->app_version = std::move(appVersion);
}

void AnalyticContext::StartSession(
    Ptr<v3::Session> session, std::string clide, List<cms::model::ConfigVersion> configVersions,
    List<cms::model::ABTestUserAllocation> allocations) {
  TO->session = std::move(session);
  TO->clide = std::move(clide);
  TO->platform = AnalyticsUtils::Platform();
  TO->config_versions = std::move(configVersions);
  TO->ab_tests = std::move(allocations);
}

void AnalyticContext::StopSession() {
  TO->session = nullptr;
  TO->clide.clear();
}

void AnalyticContext::ProcessParameters(const EventStructure& event) {
  if (auto* own = event.Is<v3::AnalyticsEventBaseTO>()) Process(*own);
}

void AnalyticContext::Process(v3::AnalyticsEventBaseTO& baseEvent) const {
  baseEvent.event_uuid = logic::NewGuidText();
  baseEvent.event_source = v3::EventSource::AnalyticsService;
  baseEvent.set_event_time(clock->Now());
  baseEvent.session = TO->session;
  baseEvent.app_version = TO->app_version;
  baseEvent.clide = TO->clide;
  baseEvent.platform = TO->platform;
  baseEvent.config_versions = TO->config_versions;
  baseEvent.ab_tests = TO->ab_tests;
}

Ptr<v3::Network> AnalyticsUtils::Network() {
  auto network = New<v3::Network>();
  switch (Application::InternetReachability()) {
    case NetworkReachability::NotReachable: network->reachability = v3::NetworkReachability::NotReachable; break;
    case NetworkReachability::ViaCarrier: network->reachability = v3::NetworkReachability::Carrier; break;
    case NetworkReachability::ViaLocalNetwork: network->reachability = v3::NetworkReachability::Wifi; break;
  }
  return network;
}

v3::Platform AnalyticsUtils::Platform() {
  switch (PlatformServices::Current().device) {
    case DeviceKind::Android: return v3::Platform::Android;
    case DeviceKind::iOS: return v3::Platform::IOS;
    case DeviceKind::Desktop: return v3::Platform::Unknown;
  }
}

std::string AnalyticsUtils::GetModel() { return SystemInfo::DeviceModel(); }
std::string AnalyticsUtils::GetOsVersion() {
  const bool isAndroid = PlatformServices::Current().device == DeviceKind::Android;
  return (isAndroid ? "Android OS " : "") + SystemInfo::OperatingSystem();
}

}  // namespace lumaro::ModelV3
