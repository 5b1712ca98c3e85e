#include "game/rhythmgame/visuals/notes/BaseHoldVisual3DBendy.h"

#include "engine/render/Material.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

static constexpr double kShortestRewind = 0.25;  // seconds; the song's time is also corrected by less

void BaseHoldVisual3DBendy::DoAllocations() {
  TileVisual3DBendy::DoAllocations();
  for (const Ref<RhythmGameMeshElement>& haze : {horizontalHazeMesh, verticalHazeMesh})
    if (haze) haze->Initialise();
}

void BaseHoldVisual3DBendy::ActivateForInteraction(Interaction& note) {
  // After a rewind, the note still has the length to which it was held before.
  if (isCaught) ShapeMeshes(note.Info().VisualSizeInformation);
  TileVisual3DBendy::ActivateForInteraction(note);
}

void BaseHoldVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation& size) {
  const InteractionInfo& info = interaction->Info();
  const float width = size.VisualWidthInWorldUnits, speed = size.TrackSplineDistancePerSecondWorldUnits;
  const float before = speed * static_cast<float>(info.StartExecuteTime - size.VisualStartTimeInSeconds),
              after = speed * static_cast<float>(TimeOfBodysEnd() - info.StartExecuteTime);
  activeBaseMesh->CreateMeshWithFractionOfMeshCentered(PlaceOfStartOnMesh(), width, before, after, 0);
  if (activeOutlineMesh)
    activeOutlineMesh->CreateMeshWithFractionOfMeshCentered(
        PlaceOfStartOnMesh(), width, before, after, activeBaseMesh->GetHeightForWidth(width) * outlineHeightScale);

  const float lane = trackSplineBeatmapData->LaneWidth, hazeHeight = HeightOfBody() * hazeHeightScale;
  const float hazeStart = lane * holdHazePerfectOffset,
              hazeLength = speed * static_cast<float>(info.EndExecuteTime - info.StartExecuteTime) - hazeStart -
                           lane * holdHazeEndOffset;
  const Ref<Material> light =
      interaction->IsTotaliserEventTile()
          ? rhythmGameMaterialProvider->GetHazeMaterialForTotaliserEvent()
          : rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::InteractionBendyHaze);
  if (horizontalHazeMesh) {
    horizontalHazeMesh->CreateMesh(width, hazeHeight);
    horizontalHazeMesh->SetMaterial(light);
  }
  if (verticalHazeMesh) {
    verticalHazeMesh->CreateMesh(width, std::max(hazeLength, 0.0f), hazeHeight);
    verticalHazeMesh->SetMaterial(light);
    verticalHazeMesh->Placement()->SetLocalPosition({0, 0, hazeStart + hazeLength / 2});
  }
}

void BaseHoldVisual3DBendy::OnHold(double songTime, double timeOffset) {
  StayWhereCaught(songTime);
  timeOffsetFromSongTimeOfTouch = timeOffset;
  if (shadowMesh) shadowMesh->SetShown(false);
  if (TileTurnsIntoLight()) TurnIntoLight(1);
  else TurnOutlineIntoLight(1);
  ShowHit(interaction->Info().FirstLaneIndex());
}

// Shows the part that must still be held. It never gets shorter than its end piece.
void BaseHoldVisual3DBendy::UpdateVisual(double songTime) {
  if (isCaught && songTime < TimeOfCatch() - kShortestRewind) {
    isCaught = false;  // the song is being rewound, and the note goes back with it
    ShapeMeshes(interaction->Info().VisualSizeInformation);
    BodyIsShorter(0);
  }
  PlaceOnTrack(songTime);
  if (!isCaught) return;
  const InteractionVisualSizeInformation& size = interaction->Info().VisualSizeInformation;
  const float speed = size.TrackSplineDistancePerSecondWorldUnits;
  const float before = speed * static_cast<float>(interaction->Info().StartExecuteTime - size.VisualStartTimeInSeconds);
  const float left = speed * static_cast<float>(std::max(TimeOfBodysEnd() - songTime - CaughtOffsetFromPerfect(), 0.0));
  const float after = std::max(left, LeastLengthAfterStart(before));
  activeBaseMesh->AdjustMeshWithFractionOfMeshCentered(before, after);
  if (activeOutlineMesh) activeOutlineMesh->AdjustMeshWithFractionOfMeshCentered(before, after);
  BodyIsShorter(speed * static_cast<float>(TimeOfBodysEnd() - interaction->Info().StartExecuteTime) - after);
}

double BaseHoldVisual3DBendy::GetVisualEndTime(double songTime) const {
  const double end = interaction->Info().EndExecuteTime;
  return isCaught ? std::max(end, songTime - timeOffsetFromSongTimeOfTouch) : end;
}

void BaseHoldVisual3DBendy::ShowLight(bool shown) {
  for (const Ref<RhythmGameMeshElement>& haze : {horizontalHazeMesh, verticalHazeMesh})
    if (haze) haze->SetShown(shown);
}

void BaseHoldVisual3DBendy::TintLight(Color color) {
  for (const Ref<RhythmGameMeshElement>& haze : {horizontalHazeMesh, verticalHazeMesh})
    if (haze) haze->TintMaterial(color);
}

}  // namespace lumaro
