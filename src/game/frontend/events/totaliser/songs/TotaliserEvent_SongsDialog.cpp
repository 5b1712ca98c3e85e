#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongsDialog.h"

#include "logic/liveevents/TotaliserEvent.h"

namespace lumaro {

void TotaliserEvent_SongsDialog::SetTotaliser(logic::LiveOpsTotaliserEvent& event) {
  SetEvent(event);
  songsUntil = event.Data().nextRefreshTime();
}

logic::LiveOpsTotaliserEvent& TotaliserEvent_SongsDialog::Totaliser() const {
  return EventAs<logic::LiveOpsTotaliserEvent>();
}

bool TotaliserEvent_SongsDialog::IsOutOfTime() const {
  return EventDialog::IsOutOfTime() || (HasEvent() && Totaliser().Data().nextRefreshTime() != songsUntil);
}

}  // namespace lumaro
