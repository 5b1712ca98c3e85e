#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"

namespace lumaro {

// Gives parts of other screens the position and size of the circle with the score.
class CentralHUDElement final : public Component {
 public:
  void OnStarted() override {
    for (const Ref<SceneObject>& object : toPositionAtCentralHUDPosition)
      RhythmGameHUDUtils::SetupCentralHUDArea(object.get(), *gameConfig);
  }

 private:
  Inject<config::GameConfig> gameConfig;
  std::vector<Ref<SceneObject>> toPositionAtCentralHUDPosition;

 public:
  using Authored = Fields<Component, &CentralHUDElement::toPositionAtCentralHUDPosition>;
};

}  // namespace lumaro
