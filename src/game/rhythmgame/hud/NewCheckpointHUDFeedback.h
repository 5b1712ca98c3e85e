#pragma once
#include "engine/scene/RectTransform.h"

namespace lumaro {

class FlowMotion;
class GameCanvas;

// The effect at the position where a star was collected.
class NewCheckpointHUDFeedback final : public Component {
 public:
  Task<> Play(Vec3 screenPosition);

 private:
  Ref<FlowMotion> animation;
  Ref<RectTransform> visuals;
  Inject<GameCanvas> gameCanvas{optional};

 public:
  using Authored = Fields<Component, &NewCheckpointHUDFeedback::animation, &NewCheckpointHUDFeedback::visuals>;
};

}  // namespace lumaro
