#include "game/frontend/events/totaliser/TotaliserEvent_PlaySongScreenElement.h"

#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/ui/images/EventHeaderElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"

namespace lumaro {

void TotaliserEvent_PlaySongScreenElement::OnUpdate() {
  auto* event =
      userLiveOpsEvents->FindEventAutoAssociatedToBeatmap(playSongScreenModel->CurrentBeatmapTemplate().get());
  if (event && IsTotaliserComplete(*event)) event = nullptr;
  if (shownEvent && shownEvent->get() == event) return;
  shownEvent = event;
  if (state) {
    state->SetStateActive("isTotaliserSong", event != nullptr);
    state->SetStateActive("notTotaliserSong", !event);
  }
  header->Owner()->SetActive(event != nullptr);
  if (event) header->Setup(*event);
}

}  // namespace lumaro
