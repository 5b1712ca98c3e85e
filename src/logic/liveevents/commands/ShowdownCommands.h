#pragma once
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/platform/Commands.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.commands/events.fwd.h"

namespace lumaro::logic {

class IPlayerHubStatus;
class SkillRatingCalculator;
class UserEmojis;

struct ShowdownJoinedEvent {
  Ptr<BaseLiveOpsEventTemplate> LeaderboardEvent;
  int EventSegmentIndex = 0;
  Ptr<config::BeatmapTemplate> Beatmap;
  Ptr<config::LiveOpsLeaderboardEventMatchMakingBucket> MatchMakingBucket;
  float SkillRating = 0;
  std::string RoomId;
};
struct ShowdownEndedResultsEvent {
  Ptr<ShowdownTO> ShowdownInstance;
};
struct ShowdownEndedEvent {
  Ptr<BaseLiveOpsEventTemplate> LeaderboardEvent;
  int EventSegmentIndex = 0, Rank = 0;
  std::string RoomId;
  logic::BalanceChanges BalanceChanges;
};

// Joins a room with a song of the segment. From then on the segment counts as used, whatever the server answers.
class JoinShowdown_VexorRpcCmd final
    : public RpcCommand<commands::JoinShowdown_VexorRpcReq, commands::JoinShowdown_VexorRpcResp> {
 public:
  VexorResult ExecuteRequestOnBoth(const commands::JoinShowdown_VexorRpcReq& request) override;
  void GenerateResponseOnServer(const commands::JoinShowdown_VexorRpcReq& request, ResponseCallback callback) override;
  VexorResult ExecuteResponseOnBoth(const commands::JoinShowdown_VexorRpcReq& request,
                                    const commands::JoinShowdown_VexorRpcResp& response) override;

 private:
  Inject<GameConfig> gameConfig;
  Inject<IPlayerHubStatus> hubStatus;
  Inject<IShowdownMultiplayerProvider> rooms;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<SkillRatingCalculator> skillRating;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserLiveOpsEvents> events;
  Inject<VantorTime> time;
  Inject<VexorPlayerData> playerData;
};

// Called when the room has ended. The server ranks the player, and the rank gives tickets.
class EndShowdown_VexorRpcCmd final
    : public RpcCommand<commands::EndShowdown_VexorRpcReq, commands::EndShowdown_VexorRpcResp> {
 public:
  VexorResult ExecuteRequestOnBoth(const commands::EndShowdown_VexorRpcReq& request) override;
  void GenerateResponseOnServer(const commands::EndShowdown_VexorRpcReq& request, ResponseCallback callback) override;
  VexorResult ExecuteResponseOnBoth(const commands::EndShowdown_VexorRpcReq& request,
                                    const commands::EndShowdown_VexorRpcResp& response) override;

 private:
  Ptr<ShowdownTO> CreateRoom(const LiveOpsLeaderboardEvent& event);
  void AddBots(const LiveOpsLeaderboardEvent& event, ShowdownTO& room);

  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IShowdownMultiplayerProvider> rooms;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> dispatcher;
  Inject<SkillRatingCalculator> skillRating;
  Inject<UserCurrencies> currencies;
  Inject<UserLiveOpsEvents> events;
  Inject<VexorPlayerData> playerData;
};

// Sets the status that the other players in the room see.
class SetStatusForLeaderboardEvent_VexorAuditCmd final
    : public AuditCommand<commands::SetStatusForLeaderboardEvent_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetStatusForLeaderboardEvent_VexorAudit& audit) override;

 private:
  Inject<liveopsemojiconfig::LiveOpsEmojiConfig> emojiConfig;
  Inject<UserEmojis> emojis;
  Inject<UserLiveOpsEvents> events;
};

}  // namespace lumaro::logic
