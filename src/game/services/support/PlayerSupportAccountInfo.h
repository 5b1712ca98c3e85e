#pragma once
#include <map>

#include "logic/RuleRecords.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
class LocalisedCampaignSystem;
class UserBasicInfo;
class UserBeatmaps;
class UserStarMilestones;
class VexorPlayerData;
}  // namespace lumaro::logic

namespace lumaro {

class SocialPlayers;

// What customer support gets to know about the player who writes: the values of the hidden fields of a request, by the
// ids that the configuration gives them. It never contains how much money was spent.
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
