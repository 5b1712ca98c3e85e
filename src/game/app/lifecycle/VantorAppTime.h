#pragma once
#include "core/storage/PrefsStorage.h"
#include "core/time/Clock.h"
#include "core/time/LocalOffset.h"

namespace lumaro {

// The current time for code that has no session: the device's clock plus the time that a developer has skipped. The
// device stores the skipped time in whole minutes.
class VantorAppTime final : public Object {
 public:
  DateTime UTCNow() const { return SystemClock::Read() + CheatOffset(); }
  DateTime Now() const { return UTCNow() + LocalOffsetAt(SystemClock::Read()); }  // local time

  TimeSpan CheatOffset() const {
    return cheatOffset ? *cheatOffset : TimeSpan::FromMinutes(prefs->GetInt(CHEAT_OFFSET_IN_MINUTES_KEY, 0));
  }
  void SetCheatOffset(TimeSpan offset) {
    cheatOffset = offset;
    prefs->SetInt(CHEAT_OFFSET_IN_MINUTES_KEY, static_cast<int>(offset.TotalMinutes()));
  }

 private:
  static constexpr const char* CHEAT_OFFSET_IN_MINUTES_KEY = "AppTimeCheatOffsetInMinutes";
  Inject<IPrefsStorage> prefs;
  std::optional<TimeSpan> cheatOffset;  // the value that was set since the app started, not rounded
};

}  // namespace lumaro
