#pragma once
#include "game/frontend/events/BaseLiveOpsEventSongIntroOverlay.h"
#include "logic/liveevents/TotaliserEvent.h"

namespace lumaro {

// Shown before a song of a totaliser event. Also says whether a boost will increase the points.
class TotaliserEvent_IntroOverlay final : public BaseLiveOpsEventSongIntroOverlay {
 private:
  bool Populate(logic::LiveOpsEvent& game) override {
    hasBooster->SetActive(game.IsBoosted());
    return As<logic::LiveOpsTotaliserEvent>(&game) != nullptr;
  }

  Ref<SceneObject> hasBooster;

 public:
  using Authored = Fields<BaseLiveOpsEventSongIntroOverlay, &TotaliserEvent_IntroOverlay::hasBooster>;
};

}  // namespace lumaro
