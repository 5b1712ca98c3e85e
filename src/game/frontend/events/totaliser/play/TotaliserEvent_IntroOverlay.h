#pragma once
#include "game/frontend/events/BaseLiveOpsEventSongIntroOverlay.h"
#include "logic/liveevents/LiveOpsEvent.h"

namespace lumaro {

// Before a totaliser's song: also whether its points will be boosted.
class TotaliserEvent_IntroOverlay final : public BaseLiveOpsEventSongIntroOverlay {
 private:
  void Populate(logic::LiveOpsEvent& game) override { hasBooster->SetActive(game.IsBoosted()); }

  Ref<SceneObject> hasBooster;

 public:
  using Authored = Fields<BaseLiveOpsEventSongIntroOverlay, &TotaliserEvent_IntroOverlay::hasBooster>;
};

}  // namespace lumaro
