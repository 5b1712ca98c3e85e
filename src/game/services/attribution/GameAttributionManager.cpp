#include "game/services/attribution/GameAttributionManager.h"

#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/SmallSubProfiles.h"
#include "model/config/game.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

static constexpr const char* kAttributionChannel = "Attribution";

void GameAttributionManager::OnInjected() {
  appAttributionReceived->Add(this, &GameAttributionManager::OnAttributionReceived);
}

void GameAttributionManager::OnAttributionReceived(const AppAttributionReceivedEvent& event) {
  Logger::LogCh(kAttributionChannel, "OnAttributionReceived: " + event.AppAttributionData.ToString());
  ProcessAttribution();
}

void GameAttributionManager::ProcessAttribution() {
  for (const AppAttributionData& entry : appAttributionManager->TakeEntries()) {
    if (entry.Source == AppAttribututionEventSource::ConversionData) Record(entry);
    else
      Logger::LogCh(
          kAttributionChannel, "RemoveInvalidAttribution: Removing unwanted attribution: " + entry.ToString());
  }
}

std::string GameAttributionManager::ToString() const {
  auto shown = [](const std::string& value) { return value.empty() ? "NULL" : value; };
  return Concat(
      "[GameAttributionManager userAttributionProfile values Campaign:", shown(userAttributionProfile->Campaign()),
      ", Creative:", shown(userAttributionProfile->Creative()), ", AdSet:", shown(userAttributionProfile->AdSet()),
      "]\n");
}

void GameAttributionManager::Record(const AppAttributionData& entry) {
  auto audit = New<vantor::commands::UpdateAttribution_VexorAudit>(gameConfig->Root());
  auto take = [](const std::optional<std::string>& told, const std::string& known, std::string& into) {
    const bool isNews = told && *told != known;
    if (isNews) into = *told;
    return isNews;
  };
  audit->setCampaign = take(entry.Campaign(), userAttributionProfile->Campaign(), audit->campaign);
  audit->setCreative = take(entry.Creative(), userAttributionProfile->Creative(), audit->creative);
  audit->setAdset = take(entry.AdSet(), userAttributionProfile->AdSet(), audit->adset);
  if (audit->setCampaign || audit->setCreative || audit->setAdset) vexorClient->Execute(audit);
}

}  // namespace lumaro
