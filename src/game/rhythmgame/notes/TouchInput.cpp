#include "game/rhythmgame/notes/TouchInput.h"

#include "core/text/Decimals.h"
#include "core/time/Clock.h"

namespace lumaro {

namespace {
std::string Text(Vec3 v) { return Concat("(", Decimals(v.x, 2), ", ", Decimals(v.y, 2), ", ", Decimals(v.z, 2), ")"); }
}  // namespace

TimeSpan TouchInput::ActiveTime() const { return SystemClock::Read() - StartTime; }

void TouchInput::Activate(Vec3 position, double timestamp, double timestampDelta) {
  Active = true;
  Handled = false;
  StartTime = SystemClock::Read();
  StartPosition = LastPosition = position;
  LastDelta = {};
  LastSystemTime = timestamp;
  LastSystemTimeDelta = timestampDelta;
}

void TouchInput::Update(Vec3 position, double timestamp, double timestampDelta) {
  LastDelta = position - LastPosition;
  LastPosition = position;
  LastSystemTime = timestamp;
  LastSystemTimeDelta = timestampDelta;
}

void TouchInput::Reset() { StartedOnUI = Active = Handled = false; }

std::string TouchInput::ToString() const {
  return Concat("[TouchInput] FingerId:", FingerId, " StartPosition:", Text(StartPosition),
                " LastPosition:", Text(LastPosition), " TimeDelta: ", Decimals(LastSystemTimeDelta, 3));
}

}  // namespace lumaro
