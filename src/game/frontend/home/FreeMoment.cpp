#include "game/frontend/home/FreeMoment.h"

#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

void FreeMoment::OnInjected() {
  eventBus->AddListener<SongCollectionShown>(
      {this, [this](const SongCollectionShown& event) { isSongListOpen = event.Visible; }});
}

bool FreeMoment::IsNow() const {
  return IsPageQuiet() && !gameCanvas->IsCovered() && !isSongListOpen && !interactionLocker->Locked();
}

bool FreeMoment::IsPageQuiet() const { return !gameCanvas->ShowingDialogs() && !popups->ArePresentingRewards(); }

Task<> FreeMoment::Wait() {
  while (!IsNow()) co_await NextFrame();
}

}  // namespace lumaro
