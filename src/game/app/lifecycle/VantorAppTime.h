#pragma once
#include "core/prefs/PrefsStorage.h"
#include "core/time/Clock.h"

namespace lumaro {

// The time outside a session: the device's clock, and as far ahead as a developer has skipped in the last session.
class VantorAppTime final : public Object {
 public:
  DateTime UTCNow() const { return SystemClock::Read() + CheatOffset(); }
  TimeSpan CheatOffset() const { return TimeSpan::FromMinutes(prefs->GetInt(CHEAT_OFFSET_IN_MINUTES_KEY, 0)); }
  void SetCheatOffset(TimeSpan offset) {
    prefs->SetInt(CHEAT_OFFSET_IN_MINUTES_KEY, static_cast<int>(offset.TotalMinutes()));
  }

 private:
  static constexpr const char* CHEAT_OFFSET_IN_MINUTES_KEY = "AppTimeCheatOffsetInMinutes";
  Inject<IPrefsStorage> prefs;
};

}  // namespace lumaro
