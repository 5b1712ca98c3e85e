#pragma once
#include <map>

#include "logic/RuleRecords.h"
#include "model/config/game.fwd.h"

namespace lumaro::logic {
class LocalisedCampaignSystem;
class UserBasicInfo;
class UserBeatmaps;
class UserStarMilestones;
class VexorPlayerData;
}  // namespace lumaro::logic

namespace lumaro {

class SocialPlayers;

// The facts about the player that the support receives: the values for the hidden fields of a request. The
// configuration defines the ids of the fields. They never contain how much money the player has spent.
class PlayerSupportAccountInfo final : public Object {
 public:
  std::map<std::int64_t, std::string> GetPlayerInfo() const;

 private:
  std::string JourneyMilestone() const;
  std::string LocalisedCampaign() const;
  std::string CreationDate() const;

  Inject<config::GameConfig> gameConfig;
  Inject<logic::MyProfileTO> profileTo;
  Inject<logic::LocalisedCampaignSystem> localisedCampaignSystem;
  Inject<logic::UserBasicInfo> userBasicInfo;
  Inject<logic::UserBeatmaps> beatmaps;
  Inject<logic::UserStarMilestones> userStarMilestones;
  Inject<logic::VexorPlayerData> playerData;
  Inject<SocialPlayers> socialPlayers;
};

}  // namespace lumaro
