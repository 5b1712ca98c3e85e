#pragma once
#include "logic/friends/commands/PublicProfileCommand.h"
#include "logic/liveevents/Showdown.h"
#include "logic/platform/VexorTime.h"

namespace lumaro::logic {

// Without a server, the player is alone in each room.
class StubShowdownMultiplayerProvider final : public Object, public IShowdownMultiplayerProvider {
 public:
  void JoinShowdown(const LeaderboardGameRoomSetup& setup, Ptr<commands::ShowdownPlayerEntry> player,
                    Callback<ShowdownAnswer> callback) override;
  void GetShowdownTO(const std::string& id, Callback<ShowdownAnswer> callback) override;
  void SetStatus(const std::string&, const commands::ShowdownPlayerStatus&) override {}

  Callback<Callback<ShowdownAnswer>> ExternalHook;  // if set, it answers GetShowdownTO
  Ptr<ShowdownTO> Debug_LastGeneratedShowdownTO;

 private:
  Inject<IVexorTime> time;
};

// Without a server, every profile is the player's own, and every position is the same.
class StubGetPlayerProfileProvider final : public Object, public IGetPlayerProfileProvider {
 public:
  void GetProfile(const std::string& clide, Callback<PublicProfileAnswer> callback) override;
  void GetLeaderboardPosition(const std::string& clide, const std::string& leaderboardName,
                              Callback<PublicProfileAnswer> callback) override;

  bool SimulateFailure = false;

 private:
  Inject<MyProfileTO> profileTO;
};

}  // namespace lumaro::logic
