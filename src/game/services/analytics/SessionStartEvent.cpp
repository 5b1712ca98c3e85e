#include "game/services/analytics/SessionStartEvent.h"

#include <ctime>

#include "engine/app/PlatformServices.h"
#include "engine/app/SystemInfo.h"
#include "engine/render/Screen.h"
#include "model/analytics.model.v2.h"

namespace lumaro::AnalyticsEventSessionStartExtensions {

static constexpr double kAdvertisingIdPatience = 5;  // seconds

static std::string LocalTimeZone() {
  tzset();
  return tzname[0];
}

static void PopulateDefaults(v2::AnalyticsDeviceTO& device) {
  const DeviceKind kind = PlatformServices::Current().device;
  device.app_store = kind == DeviceKind::Android ? "Google" : kind == DeviceKind::iOS ? "Apple" : "Unknown";
  device.os = Application::PlatformName();
  device.os_version = SystemInfo::OperatingSystem();
  device.model = SystemInfo::DeviceModel();
  device.width = Screen::Width();
  device.height = Screen::Height();
  device.dpi = TruncToInt(std::nearbyint(Screen::Dpi()));
  device.timezone = LocalTimeZone();
  device.system_memory = SystemInfo::SystemMemorySize();
  device.graphics_memory = SystemInfo::GraphicsMemorySize();
  device.shader_level = SystemInfo::GraphicsShaderLevel();
  device.graphics_chipset = SystemInfo::GraphicsDeviceName();
}

void SetDevice(v2::AnalyticsEventSessionStartTO& sessionStart, std::string locale, std::string country_code,
               std::string lang) {
  sessionStart.device = New<v2::AnalyticsDeviceTO>();
  PopulateDefaults(*sessionStart.device);
  sessionStart.device->locale = std::move(locale);
  sessionStart.device->country_code = std::move(country_code);
  sessionStart.device->lang = std::move(lang);
}

static Task<> PopulateLimitedAttributionTracking(Ptr<v2::AnalyticsAttributionTO> attribution) {
  struct Question final : Object {
    bool isAnswered = false;
  };
  const auto question = New<Question>();
  // The answer keeps the question, so that it also counts after the five seconds.
  auto onAnswer = [question, attribution](std::string, bool trackingEnabled, std::string message) {
    // without the id itself, because logs are sent to the developers
    Logger::InfoCh("Analytics", "advertisingId ", trackingEnabled, message);
    attribution->lat = !trackingEnabled;
    question->isAnswered = true;
  };
  if (!PlatformServices::Current().advertisingId->Request({question.get(), onAnswer})) co_return;
  const double deadline = FrameClock::Current().RealtimeSinceStartup() + kAdvertisingIdPatience;
  while (!question->isAnswered) {
    if (FrameClock::Current().RealtimeSinceStartup() > deadline)
      co_return Logger::Warn("Timed out waiting for advertising ID");
    co_await NextFrame();
  }
}

Task<> SetAttribution(Ptr<v2::AnalyticsEventSessionStartTO> sessionStart, std::string provider, std::string id) {
  sessionStart->attribution = New<v2::AnalyticsAttributionTO>();
  sessionStart->attribution->provider = std::move(provider);
  sessionStart->attribution->id = std::move(id);
  sessionStart->attribution->lat = true;
  co_await PopulateLimitedAttributionTracking(sessionStart->attribution);
}

std::vector<Ptr<v2::AnalyticsTestGroupTO>> GetTestingGroups(std::string_view configVersion) {
  std::vector<Ptr<v2::AnalyticsTestGroupTO>> groups;
  for (std::size_t before = configVersion.find('+'); before != configVersion.npos; before = configVersion.find(';')) {
    configVersion.remove_prefix(before + 1);
    const std::string_view entry = configVersion.substr(0, configVersion.find(';'));
    if (std::ranges::count(entry, '=') != 1) continue;
    auto group = New<v2::AnalyticsTestGroupTO>();
    group->name = entry.substr(0, entry.find('='));
    group->variant = entry.substr(entry.find('=') + 1);
    groups.push_back(group);
  }
  return groups;
}

void AddTesting(v2::AnalyticsEventSessionStartTO& sessionStart, std::string_view configVersion) {
  for (const auto& group : GetTestingGroups(configVersion)) sessionStart.testing.Add(group);
}

}  // namespace lumaro::AnalyticsEventSessionStartExtensions
