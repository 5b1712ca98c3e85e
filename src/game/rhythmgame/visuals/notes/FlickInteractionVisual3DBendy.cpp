#include "game/rhythmgame/visuals/notes/FlickInteractionVisual3DBendy.h"

#include "engine/render/Material.h"
#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

void FlickInteractionVisual3DBendy::DoAllocations() {
  TileVisual3DBendy::DoAllocations();
  arrow.Initialise(*rhythmGameMaterialProvider);
}

bool FlickInteractionVisual3DBendy::HasOutline() const { return interaction->IsTotaliserEventTile(); }

void FlickInteractionVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation& size) {
  const float width = size.VisualWidthInWorldUnits, bodyHeight = activeBaseMesh->GetHeightForWidth(width);
  activeBaseMesh->CreateMesh(width, size.VisualHeightInWorldUnits, 0);
  if (activeOutlineMesh)
    activeOutlineMesh->CreateMesh(width, size.VisualHeightInWorldUnits, bodyHeight * outlineHeightScale);
  arrow.SetShape(
      {.noteWidth = width,
       .bodyHeight = bodyHeight,
       .hazeHeight = bodyHeight * hazeHeightScale,
       .angleInDegrees = Cast<FlickInteraction>(interaction)->FlickAngleInDegrees(),
       .haze = interaction->IsTotaliserEventTile()
                   ? rhythmGameMaterialProvider->GetHazeMaterialForTotaliserEventArrow()
                   : rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::InteractionArrowHaze)});
}

void FlickInteractionVisual3DBendy::ActivateForInteraction(Interaction& note) {
  arrow.Show(0);
  TileVisual3DBendy::ActivateForInteraction(note);
}

void FlickInteractionVisual3DBendy::Tick(double songTime) {
  arrow.Tick(songTime);
  TileVisual3DBendy::Tick(songTime);
  CompleteWhenAllHasEnded();
}

void FlickInteractionVisual3DBendy::OnTouchDown(double) {
  TurnIntoLight(0.6f);
  arrow.ShowTouched();
}

void FlickInteractionVisual3DBendy::OnHit(double songTime) {
  if (!ShowsHitAnimation()) {
    visualComplete = true;
    return;
  }
  StayWhereCaught(songTime);
  ShowHit(interaction->Info().FirstLaneIndex());
  FadeOut(songTime);
  arrow.FlyOff(songTime, trackSplineData->FullTrackWidth());
}

void FlickInteractionVisual3DBendy::SoftFail(double songTime) {
  TileVisual3DBendy::SoftFail(songTime);
  arrow.ShowTouched();
}

void FlickInteractionVisual3DBendy::ReleaseAnimationsFromSongTime() {
  TileVisual3DBendy::ReleaseAnimationsFromSongTime();
  arrow.ReleaseFromSongTime();
}

void FlickInteractionVisual3DBendy::ShowWithAlpha(float alpha) {
  TileVisual3DBendy::ShowWithAlpha(alpha);
  arrow.SetAlpha(alpha);
}

}  // namespace lumaro
