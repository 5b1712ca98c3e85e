#pragma once
#include "core/geometry/Rect.h"
#include "game/startup/scenes/AuthoringSteps.h"

namespace engine {
class Camera;
}

namespace lumaro {

class DeviceSettings;
class GameCamera;
class GameCanvas;
class RhythmGameAsset;

// Shows the song on the whole window, or on an area of 9:16 in its middle, as on the reference phone.
class BeatmappingAspectRatio final : public Object, public IBeatmappingAspectRatio, public IDiDestroyedHandler {
 public:
  void Init() override;
  static void SetDefault(Camera& camera);
  static void SetAspectRatio(Camera& camera);
  static Rect CentredArea(float screenWidth, float screenHeight);  // in shares of the screen
  void OnDiDestroyed() override;

 private:
  Inject<DeviceSettings> deviceSettings;
  Inject<GameCamera> gameCamera;
  Inject<GameCanvas> gameCanvas;
  Inject<RhythmGameAsset> rhythmGameAsset;
  std::vector<Ref<Camera>> cameras;  // when the game quits they can be gone before the song's end is told
};

}  // namespace lumaro
