#pragma once
#include "game/ui/blur/FlowBgController.h"

namespace lumaro {

class EngineFactory;
class GameCanvas;

// The settings for blur in the game: on the game's canvas, up to the edges of the screen.
class VantorBlurSetup final : public FlowBgController {
 public:
  Camera* GetCamera() override;
  Canvas* GetCanvas() override;
  void OnInjected() override;
  using Authored = Fields<FlowBgController>;

 private:
  void SetupBlurObject(SceneObject& blurredImage) override;

  Inject<GameCanvas> gameCanvas;
  Inject<EngineFactory> engineFactory;
};

}  // namespace lumaro
