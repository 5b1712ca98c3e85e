#pragma once
#include "game/ui/screens/BasicRefreshAddon.h"

namespace lumaro {

class Face;
class RhythmGameTotaliserEventTilesSystem;

// Shows the event points that the player loses by ending a totaliser's song early.
class TotaliserEvent_ContinueScreenAddon final : public BasicRefreshAddon {
 public:
  void Refresh() override;
  void Hide() { Owner()->SetActive(false); }  // until the next Refresh

 private:
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTilesSystem{optional};
  Ref<Face> points;

 public:
  using Authored = Fields<BasicRefreshAddon, &TotaliserEvent_ContinueScreenAddon::points>;
};

}  // namespace lumaro
