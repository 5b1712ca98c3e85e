#include "game/rhythmgame/visuals/notes/FlickInteractionVisual3DBendy.h"

namespace lumaro {

void FlickInteractionVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation& size) {
  const float width = size.VisualWidthInWorldUnits, bodyHeight = activeBaseMesh->GetHeightForWidth(width);
  activeBaseMesh->CreateMesh(width, size.VisualHeightInWorldUnits, 0);
  if (activeOutlineMesh)
    activeOutlineMesh->CreateMesh(width, size.VisualHeightInWorldUnits, bodyHeight * outlineHeightScale);
  ShapeArrow(width, bodyHeight);
}

void FlickInteractionVisual3DBendy::OnTouchDown(double) {
  TurnIntoLight(0.6f);
  arrow.ShowLight(false);
}

void FlickInteractionVisual3DBendy::OnHit(double songTime) {
  if (!ShowsHitAnimation()) {
    visualComplete = true;
    return;
  }
  StayWhereCaught(songTime);
  ShowHit(interaction->Info().FirstLaneIndex());
  FadeOutAndFlyOff(songTime);
}

}  // namespace lumaro
