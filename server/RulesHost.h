#pragma once
#include "Players.h"
#include "logic/friends/commands/PublicProfileCommand.h"
#include "logic/liveevents/Showdown.h"
#include "logic/platform/ExternalProviders.h"
#include "logic/platform/IVexorGameSetup.h"
#include "logic/promos/commands/ClaimableRewardCommands.h"

namespace lumaro::server {

// Answers the questions of the rules while they run for one player. The server provides other players, rooms and
// presents. All other answers are the same as on a device without a server.
class RulesHost final
    : public Object,
      public logic::IVexorDiBindingsRegistra,
      public logic::IClaimableRewardsProvider,
      public logic::IGetPlayerProfileProvider,
      public logic::INameChangeValidator {
 public:
  RulesHost(const Players& players, Player& player, Ref<logic::IShowdownMultiplayerProvider> rooms)
      : players(players), player(player), rooms(std::move(rooms)) {}

  void Register(DiContainer& container, logic::VexorContext& context) override;
  void GetClaimableRewards(Callback<Rewards> callback) override;  // removes the rewards, which now belong to the player
  bool IsNameAllowed(const std::string& newName) const override;
  void GetProfile(const std::string& clide, Callback<logic::PublicProfileAnswer> callback) override;
  void GetLeaderboardPosition(const std::string& clide, const std::string& leaderboardName,
                              Callback<logic::PublicProfileAnswer> callback) override;

 private:
  const Players& players;
  Player& player;  // the batch's copy; not used after the batch
  const Ref<logic::IShowdownMultiplayerProvider> rooms;
};

}  // namespace lumaro::server
