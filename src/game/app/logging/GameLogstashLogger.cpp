#include "game/app/logging/GameLogstashLogger.h"

#include "engine/app/Application.h"
#include "engine/app/Profiler.h"
#include "engine/app/SystemInfo.h"
#include "game/app/contexts/SessionContext.h"
#include "game/config/AppConfig.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "model/config/campaign.h"

namespace lumaro {

static LogValue OrNull(const std::optional<std::string>& text) { return text ? LogValue(*text) : LogValue(); }

void GameLogstashLogger::PopulateFields(LogFields& fields) const {
  fields["game"] = AppConfig::APP_NAME;
  fields["id"] = nullptr;  // the collector identifies players by their clide
  fields["clide"] = PlayerClide;
  fields["profileName"] = OrNull(PlayerName);
  fields["buildEnvironment"] = AppConfig::BUILD_ENDPOINT_NAME;
  fields["environment"] = OrNull(EndPointName);
  fields["gameConfig"] = GameConfigVersion;
  fields["serverHostname"] = nullptr;
  fields["playerHubStatus"] = PlayerHubStatus;
  AddLogstashPerformanceFields(fields);
  AddLocalisedCampaignField(fields);
}

void GameLogstashLogger::AddLogstashPerformanceFields(LogFields& fields) {
  if (const std::string& id = SystemInfo::DeviceUniqueIdentifier(); !id.empty() && id != "n/a") fields["deviceId"] = id;
  fields["clientVersion"] = AppConfig::APP_VERSION;
  fields["deviceType"] = std::string(EnumName(SystemInfo::DeviceType()));
  fields["deviceModel"] = SystemInfo::DeviceModel();
  fields["deviceOS"] = SystemInfo::OperatingSystem();
  fields["platform"] = std::string(Application::PlatformName());
  fields["graphicsDeviceName"] = SystemInfo::GraphicsDeviceName();
  fields["systemMemorySize"] = SystemInfo::SystemMemorySize();
  fields["graphicsMemorySize"] = SystemInfo::GraphicsMemorySize();
  fields["processorCount"] = SystemInfo::ProcessorCount();
  fields["processorFrequency"] = SystemInfo::ProcessorFrequency();
  fields["processorType"] = SystemInfo::ProcessorType();
  fields["usedHeapSize"] = Profiler::AllocatedMemory();
  fields["totalAllocatedMemory"] = Profiler::ReservedMemory();
}

void GameLogstashLogger::AddLocalisedCampaignField(LogFields& fields) {
  if (!SessionContext::Exists()) return;
  try {
    auto* campaigns = SessionContext::CurrentContainer()->Resolve<logic::UserLocalisedCampaigns>();
    if (campaigns && campaigns->HasCurrentCampaign())
      fields["localisedCampaignId"] = campaigns->GetCurrentCampaign()->id;
  } catch (const std::exception&) {
    // The session may be starting or ending at this time. Then the record is sent without the campaign.
  }
}

}  // namespace lumaro
