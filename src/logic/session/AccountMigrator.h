#pragma once
#include "logic/platform/VexorResult.h"
#include "model/vantor.commands/session.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class LeaderboardNaming;
class UserBeatmaps;
class UserCurrencies;
class UserFtueFlags;
class UserLocalisedCampaigns;
class VexorPlayerData;

// Updates a profile from an older version to the current one, step by step. Version 0 is a new player.
class AccountMigrator final : public Object {
 public:
  // Checks whether this profile can be updated. Changes nothing.
  VexorResult Validate(const commands::StartVexorSessionRequest& request) const;
  VexorResult Migrate(const commands::StartVexorSessionRequest& request);

 private:
  struct Step {
    int from;
    void (AccountMigrator::*work)();
  };
  static const Step kSteps[];
  void TellLeaderboardsOfEverySong();  // version 10 introduced leaderboards
  void CountPlaysOfAllSongs();         // version 11 introduced this count
  void TellOfPlatformAndLocation();    // version 17
  void ForgetProfileIcons();           // version 27: they are given again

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
