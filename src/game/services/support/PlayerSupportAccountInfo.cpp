#include "game/services/support/PlayerSupportAccountInfo.h"

#include "core/text/DatePattern.h"
#include "engine/app/SystemInfo.h"
#include "game/config/AppConfig.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/Lang.h"
#include "logic/campaign/songs/LocalisedCampaignSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserBasicInfo.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/tracks.h"
#include "model/vantor.model.h"

namespace lumaro {

std::map<std::int64_t, std::string> PlayerSupportAccountInfo::GetPlayerInfo() const {
  if (!gameConfig->ZendeskPlayerInfo) return {};
  const config::ZendeskPlayerInfo& ids = *gameConfig->ZendeskPlayerInfo;
  const std::pair<std::int64_t, std::string> facts[] = {
      {ids.Clide, userBasicInfo->Clide()},
      {ids.Username, socialPlayers->User().UniqueName()},
      {ids.Device, SystemInfo::DeviceModel()},
      {ids.DeviceOS, SystemInfo::OperatingSystem()},
      {ids.AppVersion, AppConfig::APP_VERSION},
      {ids.TotalSpend, ""},
      {ids.TotalSongsUnlocked, Concat(beatmaps->NumUnlockedSongsWithoutFtueSongs())},
      {ids.JourneyMilestone, JourneyMilestone()},
      {ids.CampaignVersion, LocalisedCampaign()},
      {ids.AccountCreationDate, CreationDate()},
      {ids.Locale, Lang::Language()},
      {ids.RecentIAPs, profileTo->recentIAPs.empty() ? "false" : "true"}};
  std::map<std::int64_t, std::string> info;
  for (const auto& [id, value] : facts)
    if (!info.emplace(id, value).second) Logger::WarnCh("Support", "Two facts about the player have the field id", id);
  return info;
}

std::string PlayerSupportAccountInfo::JourneyMilestone() const {
  const config::VenueTemplate* venue = userStarMilestones->GetHighestUnlockedVenueTemplate();
  return venue && venue->nameLoc() ? Lang::Tran(venue->nameLoc()) : "";
}

std::string PlayerSupportAccountInfo::LocalisedCampaign() const {
  const config::LocalisedCampaignTemplate* campaign = localisedCampaignSystem->GetCurrentCampaign();
  return campaign ? Concat(campaign->id) : "";
}

std::string PlayerSupportAccountInfo::CreationDate() const {
  return FormatDate(playerData->ProfileCreationTime(), "dd MM yyyy", Lang::Culture(), DateZone::Utc);
}

}  // namespace lumaro
