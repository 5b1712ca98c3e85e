#include "game/frontend/songinfo/TotaliserEvent_SongEventInfoElement.h"

#include "engine/scene/SceneObject.h"
#include "game/ui/images/EventHeaderElement.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"

namespace lumaro {

void TotaliserEvent_SongEventInfoElement::Setup(const config::BeatmapTemplate& beatmap) {
  const auto* event = userLiveOpsEvents ? userLiveOpsEvents->FindEventAutoAssociatedToBeatmap(&beatmap) : nullptr;
  const bool isShown = event && !IsTotaliserComplete(*event);
  activeRoot->SetActive(isShown);
  if (isShown) infoElement->Setup(event->BaseTemplate());
}

}  // namespace lumaro
