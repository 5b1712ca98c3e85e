/*
 * Connects the visualiser behind the song to the game: it is placed once at the start and then
 * receives each change of the visual intensity.
 */
#include "game/rhythmgame/surroundings/RhythmGameScene.h"

#include "game/assets/streaming/GameCamera.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void RhythmGameScene::LateInjectStart() {
  // Without an immediate notification, the visualiser hears of the intensity at its first change
  // after this.
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  LumaroVisualizer->PositionAndScaleForScreen(
      *gameCamera->Cam(), gameConfig->TopOfFunnelConfig->HUDCircleHeightToScreenHeight,
      RhythmGameHUDUtils::GetCircleCenterYScreenHeightFraction(*gameConfig));
}

void RhythmGameScene::VisualIntensityChanged(int intensityLevel, bool instant) {
  LumaroVisualizer->VisualIntensityChanged(intensityLevel, instant);
}

}  // namespace lumaro
