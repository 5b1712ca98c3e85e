#pragma once
#include "logic/liveevents/LiveOpsEvent.h"

namespace lumaro::logic {

class Requirements;
class UserLiveOpsEvents;
class UserSeasons;
class VexorPlayerData;

struct LiveOpsEventStartAndEnd {
  BaseLiveOpsEventTemplate* Game = nullptr;
  DateTime StartTime, EndTime;  // UTC
};

// Determines which events the player can take part in, and their start and end. Some events use the player's local
// time, some repeat every day, and most end with the season.
class LiveOpsEventSchedules final : public Object {
 public:
  // Returns at most one for each row. An event that has reached its own end does not start again, even if an author
  // extends it afterwards.
  std::vector<LiveOpsEventStartAndEnd> CalculateGamesAtTime(DateTime utcServerTime);
  // Returns also those that do not start again. Games of older versions start them, and the server must follow.
  std::vector<LiveOpsEventStartAndEnd> CalculateAllGamesAtTime(DateTime utcServerTime);
  // The end of an event that the player takes part in. An author may have moved it since the event's start.
  DateTime FindEndOf(const model::BaseLiveOpsEventTO& running);
  void Cmd_RememberEnded(const model::BaseLiveOpsEventTO& ended);

 private:
  TimeSpan OffsetOf(const BaseLiveOpsEventTemplate& event) const;  // the player's, if the event uses local time
  bool IsCutShort(const model::BaseLiveOpsEventTO& ended) const;
  bool HasEnded(const BaseLiveOpsEventTemplate& event) const;
  bool TryGetStartEndTime(const BaseLiveOpsEventTemplate& event, const LiveOpsEventKind& kind,
                          DateTime utcOrLocalTimeNow, LiveOpsEventStartAndEnd& window);
  DateTime MakeEndTimeSeasonSafe(DateTime utcEndTime);

  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<liveopseventconfig::LiveOpsEventConfig> eventConfig;
  Inject<Requirements> requirements;
  Inject<UserLiveOpsEvents> events;
  Inject<UserSeasons> seasons;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
