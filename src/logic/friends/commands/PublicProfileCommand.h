#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

class IVexorEventDispatcher;
class LeaderboardNaming;

struct PublicProfileAnswer {
  Ptr<MyProfileTO> Profile;  // null if there is no player with this id
  Ptr<model::PlayerLeaderboardInfoTO> Leaderboard;
  std::string Error;  // empty on success
};
class IGetPlayerProfileProvider {
 public:
  virtual ~IGetPlayerProfileProvider() = default;
  virtual void GetProfile(const std::string& clide, Callback<PublicProfileAnswer> callback) = 0;
  virtual void GetLeaderboardPosition(const std::string& clide, const std::string& leaderboardName,
                                      Callback<PublicProfileAnswer> callback) = 0;
};

// Loads the public profile of another player. It changes nothing in the player's own profile.
class GetPublicProfile_VexorRpcCmd final
    : public RpcCommand<commands::GetPublicProfile_VexorRpcReq, commands::GetPublicProfile_VexorRpcResp> {
 public:
  VexorResult ExecuteRequestOnBoth(const commands::GetPublicProfile_VexorRpcReq&) override { return {}; }
  void GenerateResponseOnServer(const commands::GetPublicProfile_VexorRpcReq& request,
                                ResponseCallback callback) override;
  VexorResult ExecuteResponseOnBoth(const commands::GetPublicProfile_VexorRpcReq& request,
                                    const commands::GetPublicProfile_VexorRpcResp& response) override;
  static Ptr<MyProfileTO> GetPublicizableProfile(const MyProfileTO& profile);  // returns a copy without private data

 private:
  void AddLeaderboard(const std::string& clide, config::BeatmapVariantType type,
                      Ptr<commands::GetPublicProfile_VexorRpcResp> response, ResponseCallback callback);

  Inject<IGetPlayerProfileProvider> profiles;
  Inject<IVexorEventDispatcher> events;
  Inject<LeaderboardNaming> leaderboards;
};

}  // namespace lumaro::logic
