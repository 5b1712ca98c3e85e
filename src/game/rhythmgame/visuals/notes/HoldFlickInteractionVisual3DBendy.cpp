#include "game/rhythmgame/visuals/notes/HoldFlickInteractionVisual3DBendy.h"

#include "engine/render/Material.h"
#include "game/rhythmgame/notes/HoldFlickInteraction.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

void HoldFlickInteractionVisual3DBendy::DoAllocations() {
  BaseHoldVisual3DBendy::DoAllocations();
  arrow.Initialise(*rhythmGameMaterialProvider);
}

bool HoldFlickInteractionVisual3DBendy::HasOutline() const { return interaction->IsTotaliserEventTile(); }

// The tile of the flick is longer than the time of the flick.
double HoldFlickInteractionVisual3DBendy::TimeOfBodysEnd() const {
  return interaction->Info().VisualSizeInformation.VisualEndTimeInSeconds;
}

float HoldFlickInteractionVisual3DBendy::DistanceOfFlick() const {
  const InteractionInfo& info = interaction->Info();
  return static_cast<float>(info.EndExecuteTime - info.StartExecuteTime) *
         info.VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
}

void HoldFlickInteractionVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation& size) {
  BaseHoldVisual3DBendy::ShapeMeshes(size);
  const float bodyHeight = activeBaseMesh->GetHeightForWidth(size.VisualWidthInWorldUnits);
  arrow.SetShape(
      {.noteWidth = size.VisualWidthInWorldUnits,
       .bodyHeight = bodyHeight,
       .hazeHeight = bodyHeight * hazeHeightScale,
       .angleInDegrees = Cast<HoldFlickInteraction>(interaction)->FlickAngleInDegrees(),
       .haze = interaction->IsTotaliserEventTile()
                   ? rhythmGameMaterialProvider->GetHazeMaterialForTotaliserEventArrow()
                   : rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::InteractionArrowHaze)});
}

void HoldFlickInteractionVisual3DBendy::ActivateForInteraction(Interaction& note) {
  arrow.Show(DistanceOfFlick());
  BaseHoldVisual3DBendy::ActivateForInteraction(note);
}

void HoldFlickInteractionVisual3DBendy::Tick(double songTime) {
  arrow.Tick(songTime);
  BaseHoldVisual3DBendy::Tick(songTime);
  CompleteWhenAllHasEnded();
}

void HoldFlickInteractionVisual3DBendy::OnHold(double songTime, double timeOffset) {
  BaseHoldVisual3DBendy::OnHold(songTime, timeOffset);
  arrow.ShowTouched();
}

void HoldFlickInteractionVisual3DBendy::SoftFail(double songTime) {
  BaseHoldVisual3DBendy::SoftFail(songTime);
  arrow.ShowTouched();
}

void HoldFlickInteractionVisual3DBendy::OnHit(double songTime) {
  ShowHit(interaction->Info().FirstLaneIndex());
  FadeOut(songTime);
  arrow.FlyOff(songTime, trackSplineData->FullTrackWidth());
}

void HoldFlickInteractionVisual3DBendy::ReleaseAnimationsFromSongTime() {
  BaseHoldVisual3DBendy::ReleaseAnimationsFromSongTime();
  arrow.ReleaseFromSongTime();
}

void HoldFlickInteractionVisual3DBendy::ShowLight(bool shown) {
  BaseHoldVisual3DBendy::ShowLight(shown);
  arrow.ShowLight(shown);
}

void HoldFlickInteractionVisual3DBendy::TintLight(Color color) {
  BaseHoldVisual3DBendy::TintLight(color);
  arrow.TintLight(color);
}

void HoldFlickInteractionVisual3DBendy::ShowWithAlpha(float alpha) {
  BaseHoldVisual3DBendy::ShowWithAlpha(alpha);
  arrow.SetAlpha(alpha);
}

}  // namespace lumaro
