#pragma once
#include "logic/platform/VexorPlayerData.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/SmallSubProfiles.h"

namespace lumaro::logic {

// The present, as the rules see it: the command's time, and what developers have skipped.
class VantorTime final : public Object {
 public:
  DateTime Timestamp() const { return TimestampWithoutCheatTime() + debugData->GetDebugCheatSkipTimespan(); }
  DateTime TimestampWithoutCheatTime() const { return time->ExecutionTimestamp(); }
  TimeSpan OffsetFromUTC() const { return playerData->OffsetFromUTC(); }
  DateTime LocalTimeZonedTimestamp() const { return Timestamp() + OffsetFromUTC(); }

  // Between commands. No rule may ask for these: the server would get another answer.
  DateTime RealServerTimeNow() const { return time->Now(); }
  DateTime RealServerTimeWithCheatOffsetNow() const {
    return RealServerTimeNow() + debugData->GetDebugCheatSkipTimespan();
  }

 private:
  Inject<IVexorTime> time;
  Inject<UserDebugData> debugData;
  Inject<VexorPlayerData> playerData;
};

}  // namespace lumaro::logic
