#include "game/rhythmgame/visuals/notes/HoldFlickInteractionVisual3DBendy.h"

namespace lumaro {

// The tile of the flick is longer than the time of the flick.
double HoldFlickInteractionVisual3DBendy::TimeOfBodysEnd() const {
  return interaction->Info().VisualSizeInformation.VisualEndTimeInSeconds;
}

void HoldFlickInteractionVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation& size) {
  BaseHoldVisual3DBendy::ShapeMeshes(size);
  ShapeArrow(size.VisualWidthInWorldUnits, activeBaseMesh->GetHeightForWidth(size.VisualWidthInWorldUnits));
}

void HoldFlickInteractionVisual3DBendy::OnHold(double songTime, double timeOffset) {
  BaseHoldVisual3DBendy::OnHold(songTime, timeOffset);
  arrow.ShowLight(false);
  arrow.TurnBlack();
}

void HoldFlickInteractionVisual3DBendy::OnHit(double songTime) {
  ShowHit(interaction->Info().FirstLaneIndex());
  FadeOutAndFlyOff(songTime);
}

}  // namespace lumaro
