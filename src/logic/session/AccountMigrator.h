#pragma once
#include "logic/platform/VexorResult.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class LeaderboardNaming;
class UserBeatmaps;
class UserCurrencies;
class UserFtueFlags;
class UserLocalisedCampaigns;
class VexorPlayerData;

// Brings a profile from the version that wrote it to today's, one step after the other. Version 0 is a new player.
class AccountMigrator final : public Object {
 public:
  // Can this profile be migrated at all? Changes nothing.
  VexorResult Validate(const commands::StartVexorSessionRequest& request) const;
  VexorResult Migrate(const commands::StartVexorSessionRequest& request);

 private:
  struct Step {
    int from;
    void (AccountMigrator::*work)();
  };
  static const Step kSteps[];
  void TellLeaderboardsOfEverySong();  // 10: they were new
  void CountPlaysOfAllSongs();         // 11: so was the count
  void TellOfPlatformAndLocation();    // 17
  void ForgetProfileIcons();           // 27: they are given anew

  Inject<DiContainer> container;
  Inject<IVexorEventDispatcher> events;
  Inject<LeaderboardNaming> leaderboards;
  Inject<MyProfileTO> profileTo;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserFtueFlags> ftueFlags;
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
