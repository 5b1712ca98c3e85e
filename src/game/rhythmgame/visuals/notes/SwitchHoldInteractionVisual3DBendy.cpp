#include "game/rhythmgame/visuals/notes/SwitchHoldInteractionVisual3DBendy.h"

#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

bool SwitchHoldInteractionVisual3DBendy::HasEffects() const {
  return !interaction->IsCheckpoint() && developerSettings->DebugSettings_TileVfx.Value();
}
double SwitchHoldInteractionVisual3DBendy::GetVisualEndTime(double) const { return interaction->Info().EndExecuteTime; }
float SwitchHoldInteractionVisual3DBendy::HeightOfBody() const { return trackSplineBeatmapData->LaneWidth * 0.14f; }

void SwitchHoldInteractionVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation&) {
  splineVisualElement->SetupForInteraction(*Cast<BaseSwitchHoldInteraction>(interaction));
}

void SwitchHoldInteractionVisual3DBendy::ShowAsPainted() {
  splineVisualElement->ResetRenderProperties();
  PaintRibbon({}, 0);
  if (tintCheckpoint && interaction->IsCheckpoint())
    splineVisualElement->SetRimColor(gameInteractionData->GetRimColor(*interaction));
}

void SwitchHoldInteractionVisual3DBendy::PaintRibbon(Color color, float howMuch) {
  splineVisualElement->SetBaseColor(color);
  splineVisualElement->SetInnerColor(color);
  splineVisualElement->SetOverrideColorFloat(howMuch);
}

// The start of the note continues to move with the song even while it is held. Only the drawn ribbon starts at the
// finger.
void SwitchHoldInteractionVisual3DBendy::UpdateVisual(double songTime) {
  PlaceOnTrack(std::min(songTime, interaction->Info().EndExecuteTime));
  splineVisualElement->UpdateBuildSplineMesh(songTime);
}

void SwitchHoldInteractionVisual3DBendy::OnHold(double, double) {
  if (ShowsHitAnimation()) {
    TurnIntoLight(1);
    splineVisualElement->SetInnerColor({0, 0, 0, 1});  // the game's own shader shows black as white
    if (!interaction->HasFlick()) splineVisualElement->SetRimColor({});
  }
  HideEffects();  // the effects are at the start of the note, but the finger moves away from it
  ShowHit(interaction->Info().FirstLaneIndex());
}

void SwitchHoldInteractionVisual3DBendy::OnRelease(double songTime) {
  if (ShowsHitAnimation()) FadeOut(songTime);
  else visualComplete = true;
}

}  // namespace lumaro
