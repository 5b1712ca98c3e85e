#pragma once
#include "logic/platform/VexorPlayerData.h"
#include "logic/platform/VexorTime.h"
#include "logic/utilities/UserDebugData.h"

namespace lumaro::logic {

// The current time for the rules: the command's time, plus the time that developers have skipped.
class VantorTime final : public Object {
 public:
  DateTime Timestamp() const { return TimestampWithoutCheatTime() + debugData->GetDebugCheatSkipTimespan(); }
  DateTime TimestampWithoutCheatTime() const { return time->ExecutionTimestamp(); }
  TimeSpan OffsetFromUTC() const { return playerData->OffsetFromUTC(); }
  DateTime LocalTimeZonedTimestamp() const { return Timestamp() + OffsetFromUTC(); }

  // For code outside commands. Rules must not use these functions, because the server would get another result.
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
