#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

class Face;
class RhythmGameTotaliserEventTilesSystem;

// Shows who has failed a totaliser's song the points that he keeps if he goes on.
class TotaliserEvent_ContinueScreenAddon final : public Component {
 public:
  void OnEnabled() override;
  void OnInjected() override { OnEnabled(); }

 private:
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTilesSystem{optional};
  Ref<Face> points;

 public:
  using Authored = Fields<Component, &TotaliserEvent_ContinueScreenAddon::points>;
};

}  // namespace lumaro
