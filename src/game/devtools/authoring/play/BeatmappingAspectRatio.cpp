/*
 * Limits the song's cameras to a centred 9:16 area or lets them fill the screen, as the device
 * setting says when Init runs. Init keeps the list of cameras so that the same ones are reset at
 * the end.
 */
#include "game/devtools/authoring/play/BeatmappingAspectRatio.h"

#include "engine/render/Screen.h"
#include "game/assets/streaming/GameCamera.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

void BeatmappingAspectRatio::Init() {
  const bool fillsDevice = developerSettings->DebugSettings_BeatmapDeviceAspectRatio.Value();
  cameras = {Camera::Main(), gameCamera->Cam(), gameCanvas->UICamera(), rhythmGameAsset->InteractionCamera()};
  for (const Ref<Camera>& camera : cameras)
    if (camera) fillsDevice ? SetDefault(*camera) : SetAspectRatio(*camera);
}

// Resets the cameras, because the menus use the camera of the screens too.
void BeatmappingAspectRatio::OnDiDestroyed() {
  for (const Ref<Camera>& camera : cameras)
    if (camera) SetDefault(*camera);
}

void BeatmappingAspectRatio::SetDefault(Camera& camera) { camera.viewport = {0, 0, 1, 1}; }

void BeatmappingAspectRatio::SetAspectRatio(Camera& camera) {
  camera.viewport = CentredArea(static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height()));
}

Rect BeatmappingAspectRatio::CentredArea(float screenWidth, float screenHeight) {
  // 0.5625 is 9 / 16, so x is below 1 on a screen narrower than that. For 1080 by 2400, 0.45 /
  // 0.5625 = 0.8: full width, 0.8 of the height, and 0.1 free above and below.
  const float x = screenWidth / screenHeight / 0.5625f;
  if (x < 1) return {0, (1 - x) / 2, 1, x};
  return {(1 - 1 / x) / 2, 0, 1 / x, 1};
}

}  // namespace lumaro
