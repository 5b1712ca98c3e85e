#include "game/rhythmgame/visuals/notes/SwitchHoldFlickInteractionVisual3DBendy.h"

#include "engine/render/Material.h"
#include "game/rhythmgame/notes/SwitchHoldFlickInteraction.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

using Base = SwitchHoldInteractionVisual3DBendy;

void SwitchHoldFlickInteractionVisual3DBendy::DoAllocations() {
  Base::DoAllocations();
  flickMesh->Initialise();
  arrow.Initialise(*rhythmGameMaterialProvider);
}

void SwitchHoldFlickInteractionVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation& size) {
  Base::ShapeMeshes(size);
  const auto& note = *Cast<SwitchHoldFlickInteraction>(interaction);
  const InteractionInfo& info = note.Info();
  const double duration = info.EndExecuteTime - info.StartExecuteTime;
  const float side = note.InteractionSpline().ReferenceSpline().CreatePositionAtTime(duration)->Point.pos.x;
  const float width = size.VisualWidthInWorldUnits, bodyHeight = flickMesh->GetHeightForWidth(width);
  flickMesh->CreateMesh(width, 0);
  flickMesh->Placement()->SetLocalPosition(
      {side, 0, static_cast<float>(duration) * size.TrackSplineDistancePerSecondWorldUnits});
  arrow.SetShape(
      {.noteWidth = width,
       .bodyHeight = bodyHeight,
       .hazeHeight = bodyHeight * hazeHeightScale,
       .angleInDegrees = note.FlickAngleInDegrees(),
       .sideOffset = side,
       .haze = rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::InteractionArrowHaze)});
}

void SwitchHoldFlickInteractionVisual3DBendy::ActivateForInteraction(Interaction& note) {
  arrow.Show(flickMesh->Placement()->LocalPosition().z);
  Base::ActivateForInteraction(note);
}

void SwitchHoldFlickInteractionVisual3DBendy::Tick(double songTime) {
  arrow.Tick(songTime);
  Base::Tick(songTime);
  CompleteWhenAllHasEnded();
}

void SwitchHoldFlickInteractionVisual3DBendy::OnHold(double songTime, double timeOffset) {
  Base::OnHold(songTime, timeOffset);
  if (ShowsHitAnimation()) arrow.ShowTouched();
}

void SwitchHoldFlickInteractionVisual3DBendy::OnHit(double songTime) {
  ShowHit(Cast<SwitchHoldFlickInteraction>(interaction)->GetLastLaneIndex());
  if (!ShowsHitAnimation()) {
    visualComplete = true;
    return;
  }
  FadeOut(songTime);
  arrow.FlyOff(songTime, trackSplineData->FullTrackWidth());
}

void SwitchHoldFlickInteractionVisual3DBendy::SoftFail(double songTime) {
  Base::SoftFail(songTime);
  arrow.ShowTouched();
}

void SwitchHoldFlickInteractionVisual3DBendy::ReleaseAnimationsFromSongTime() {
  Base::ReleaseAnimationsFromSongTime();
  arrow.ReleaseFromSongTime();
}

void SwitchHoldFlickInteractionVisual3DBendy::ShowAsPainted() {
  Base::ShowAsPainted();
  flickMesh->SetMaterial(rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::InteractionBendyHit));
  flickMesh->SetOverrideColor(true);
  flickMesh->SetColor({});
}

void SwitchHoldFlickInteractionVisual3DBendy::PaintOver(Color color, float howMuch) {
  Base::PaintOver(color, howMuch);
  flickMesh->SetColor({color.r, color.g, color.b, flickMesh->Alpha()});
  flickMesh->SetOverrideColorFloat(howMuch);
}

void SwitchHoldFlickInteractionVisual3DBendy::ShowWithAlpha(float alpha) {
  Base::ShowWithAlpha(alpha);
  flickMesh->SetAlpha(alpha);
  arrow.SetAlpha(alpha);
}

void SwitchHoldFlickInteractionVisual3DBendy::ShowLight(bool shown) {
  Base::ShowLight(shown);
  arrow.ShowLight(shown);
}

void SwitchHoldFlickInteractionVisual3DBendy::TintLight(Color color) {
  Base::TintLight(color);
  arrow.TintLight(color);
}

}  // namespace lumaro
