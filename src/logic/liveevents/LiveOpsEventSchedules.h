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

// Which events the player may be in, and from when to when. Some go by the player's own clock; some come anew every
// day; most end with the season. What has ended once does not come back.
class LiveOpsEventSchedules final : public Object {
 public:
  std::vector<LiveOpsEventStartAndEnd> CalculateGamesAtTime(DateTime utcServerTime);  // at most one for each row

 private:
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
