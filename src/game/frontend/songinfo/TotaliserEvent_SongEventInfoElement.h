#pragma once
#include "engine/scene/Component.h"
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class EventHeaderElement;

// A badge on songs that count for a running totaliser event. Template: Managed/events/totaliser/SongBadge.
class TotaliserEvent_SongEventInfoElement final : public Component {
 public:
  void Setup(const config::BeatmapTemplate& beatmap);

 private:
  Inject<logic::UserLiveOpsEvents> userLiveOpsEvents{optional};
  Ref<EventHeaderElement> infoElement;
  Ref<SceneObject> activeRoot;

 public:
  using Self = TotaliserEvent_SongEventInfoElement;
  using Authored = Fields<Component, &Self::infoElement, &Self::activeRoot>;
};

}  // namespace lumaro
