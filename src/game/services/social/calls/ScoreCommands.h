#pragma once
#include "game/services/comms/SignalCommsCommand.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/session.h"

namespace lumaro::logic {
class UserBeatmaps;
}

namespace lumaro {

class DeveloperSettings;
class InventedFriends;
class SocialPlayers;

class NudgeFriend_Command final
    : public SignalCommsCommand<NudgeFriendEvent, commands::Nudge_Req, commands::Nudge_Resp> {
 public:
  void Execute(const NudgeFriendEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::Nudge; }
  void PopulateMocked(const commands::Nudge_Req&, commands::Nudge_Resp&) override {}

  Inject<Signal<FriendNudgeSent>> friendNudgeSentDispatcher;
};

class FriendShare_Command final
    : public SignalCommsCommand<FriendShareEvent, commands::Share_Req, commands::Share_Resp> {
 public:
  void Execute(const FriendShareEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::Share; }
  void PopulateMocked(const commands::Share_Req&, commands::Share_Resp&) override {}

  Inject<Signal<FriendScoreShareSent>> friendScoreShareSentDispatcher;
};

// The common part of the two requests for a leaderboard. Developers can make all of them fail.
template <class TEvent, class TReq, class TResp>
class LeaderboardCommand : public SignalCommsCommand<TEvent, TReq, TResp> {
 protected:
  void Ask(const TEvent& event, int startIndex, int count);

  Inject<SocialPlayers> social;
  Inject<InventedFriends> inventedFriends;
  TEvent evt;

 private:
  void HandleResponse(const TResp&) override;

  Inject<DeveloperSettings> developerSettings;
};

class GetLeaderboard_Command final
    : public LeaderboardCommand<GetLeaderboardEvent, commands::Leaderboard_Req, commands::Leaderboard_Resp> {
 public:
  void Execute(const GetLeaderboardEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::Leaderboard; }
  void PopulateMocked(const commands::Leaderboard_Req& req, commands::Leaderboard_Resp& resp) override;
};

class GetLeaderboardWithViews_Command final
    : public LeaderboardCommand<GetLeaderboardWithViewsEvent, commands::LeaderboardWithViews_Req,
                                commands::LeaderboardWithViews_Resp> {
 public:
  void Execute(const GetLeaderboardWithViewsEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::LeaderboardWithViews; }
  void PopulateMocked(const commands::LeaderboardWithViews_Req& req,
                      commands::LeaderboardWithViews_Resp& resp) override;
  void PopulateLeague(const commands::LeaderboardWithViews_Req& req, commands::LeaderboardWithViews_Resp& resp);
  static void Add(commands::LeaderboardWithViews_Resp& resp, const Ptr<model::PlayerTO>& player, int score);

  Inject<logic::UserBeatmaps> beatmaps;
};

}  // namespace lumaro
