#include "net/hub/GameClock.h"

#include <cmath>

#include "core/logging/Logger.h"

namespace lumaro {

void SynchronizedClock::SyncTo(DateTime targetTime) {
  if (!hasSet || Now() < targetTime) {
    TimeSpan adjustment = targetTime - Now();
    offset += adjustment;
    hasSet = true;
    OnChange.Dispatch(adjustment);
  }
  OnSyncTo.Dispatch(targetTime);
}

void SynchronizedClock::Reset() {
  hasSet = false;
  offset = {};
}

GameClock::GameClock(Ref<IClock> clock) : deviceClock(clock), synchronizedClock(New<SynchronizedClock>(clock)) {
  synchronizedClock->OnChange.Add(this, &GameClock::OnServerClockChange);
}

void GameClock::OnServerClockChange(TimeSpan adjustment) {
  if (std::abs(adjustment.TotalSeconds()) > 1) Logger::InfoCh("comms", ToString());
}

std::string GameClock::ToString() const {
  return Concat("Game Clock: ", Now().ToString(), ", Device Clock: ", deviceClock->Now().ToString(),
                ", Debug Time Travel: ", offset.ToString(),
                "), Server Correction: ", synchronizedClock->Offset().ToString(), ")");
}

}  // namespace lumaro
