#pragma once
#include "core/math/Rect.h"
#include "game/startup/scenes/AuthoringSteps.h"

namespace engine {
class Camera;
}

namespace lumaro {

class DeveloperSettings;
class GameCamera;
class GameCanvas;
class RhythmGameAsset;

// Shows the song in the whole window, or in a centred area of 9:16 like a typical phone. A device setting decides.
class BeatmappingAspectRatio final : public Object, public IBeatmappingAspectRatio, public IDiDestroyedHandler {
 public:
  void Init() override;
  static void SetDefault(Camera& camera);
  static void SetAspectRatio(Camera& camera);
  static Rect CentredArea(float screenWidth, float screenHeight);  // the result is in fractions of the screen
  void OnDiDestroyed() override;

 private:
  Inject<DeveloperSettings> developerSettings;
  Inject<GameCamera> gameCamera;
  Inject<GameCanvas> gameCanvas;
  Inject<RhythmGameAsset> rhythmGameAsset;
  std::vector<Ref<Camera>> cameras;  // null when a camera was destroyed first, as happens when the game quits
};

}  // namespace lumaro
