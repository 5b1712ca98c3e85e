#include "game/rhythmgame/visuals/notes/SwitchHoldFlickInteractionVisual3DBendy.h"

#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"

namespace lumaro {

void SwitchHoldFlickInteractionVisual3DBendy::DoAllocations() {
  Base::DoAllocations();
  flickMesh->Initialise();
}

void SwitchHoldFlickInteractionVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation& size) {
  Base::ShapeMeshes(size);
  const auto& note = *Cast<BaseSwitchHoldInteraction>(interaction);
  const double duration = note.Info().EndExecuteTime - note.Info().StartExecuteTime;
  const float side = note.InteractionSpline().ReferenceSpline().CreatePositionAtTime(duration)->Point.pos.x;
  flickMesh->CreateMesh(size.VisualWidthInWorldUnits, 0);
  flickMesh->Placement()->SetLocalPosition({side, 0, DistanceOfFlick()});
  ShapeArrow(size.VisualWidthInWorldUnits, flickMesh->GetHeightForWidth(size.VisualWidthInWorldUnits), side);
}

void SwitchHoldFlickInteractionVisual3DBendy::OnHold(double songTime, double timeOffset) {
  Base::OnHold(songTime, timeOffset);
  if (!ShowsHitAnimation()) return;
  arrow.ShowLight(false);
  arrow.TurnBlack();
}

void SwitchHoldFlickInteractionVisual3DBendy::OnHit(double songTime) {
  ShowHit(interaction->GetLastLaneIndex());
  if (ShowsHitAnimation()) FadeOutAndFlyOff(songTime);
  else visualComplete = true;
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
}

}  // namespace lumaro
