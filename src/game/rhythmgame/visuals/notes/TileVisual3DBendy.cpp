#include "game/rhythmgame/visuals/notes/TileVisual3DBendy.h"

#include "engine/render/Material.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

void TileVisual3DBendy::DoAllocations() {
  InteractionVisual3DBendy::DoAllocations();
  for (const Ref<RhythmGameMeshElement>& mesh : {standardMesh, controlPointMesh, outlineMesh})
    if (mesh) mesh->Initialise();
}

void TileVisual3DBendy::SetupForInteraction(Interaction& note) {
  InteractionVisual::SetupForInteraction(note);
  activeBaseMesh = UsesCheckpointMesh() && controlPointMesh ? controlPointMesh : standardMesh;
  activeOutlineMesh = HasOutline() ? outlineMesh : nullptr;
  for (const Ref<RhythmGameMeshElement>& mesh : {standardMesh, controlPointMesh, outlineMesh})
    if (mesh) mesh->SetShown(mesh == activeBaseMesh || mesh == activeOutlineMesh);
  InteractionVisual3DBendy::SetupForInteraction(note);
}

float TileVisual3DBendy::HeightOfBody() const {
  return activeBaseMesh->GetHeightForWidth(trackSplineBeatmapData->LaneWidth);
}

void TileVisual3DBendy::ShowAsPainted() {
  using enum RhythmGameMaterialType;
  activeBaseMesh->SetMaterial(rhythmGameMaterialProvider->GetMaterial(
      gameInteractionData->UseDeluxeInteractionGoldRim() ? InteractionDeluxeBendy : InteractionBendy));
  activeBaseMesh->SetOverrideColor(true);
  activeBaseMesh->SetColor({});
  if (!activeOutlineMesh || !tintCheckpoint) return;
  activeOutlineMesh->SetMaterial(rhythmGameMaterialProvider->GetMaterial(InteractionCheckPointOutline));
  activeOutlineMesh->SetOverrideColor(true);
  activeOutlineMesh->SetColor(gameInteractionData->GetRimColor(*interaction));
}

void TileVisual3DBendy::PaintOver(Color color, float howMuch) {
  for (const Ref<RhythmGameMeshElement>& mesh : {activeBaseMesh, activeOutlineMesh}) {
    if (!mesh) continue;
    mesh->SetColor({color.r, color.g, color.b, mesh->Alpha()});
    mesh->SetOverrideColorFloat(howMuch);
  }
}

void TileVisual3DBendy::TurnIntoLight(float howMuch) {
  InteractionVisual3DBendy::TurnIntoLight(howMuch);
  for (const Ref<RhythmGameMeshElement>& mesh : {activeBaseMesh, activeOutlineMesh})
    if (mesh) mesh->SetMaterial(rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::InteractionBendyHit));
}

void TileVisual3DBendy::TurnOutlineIntoLight(float howMuch) {
  ShowLight(false);
  if (!activeOutlineMesh) return;
  activeOutlineMesh->SetColor({1, 1, 1, activeOutlineMesh->Alpha()});
  activeOutlineMesh->SetOverrideColorFloat(howMuch);
  activeOutlineMesh->SetMaterial(rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::InteractionBendyHit));
}

void TileVisual3DBendy::ShowWithAlpha(float alpha) {
  activeBaseMesh->SetAlpha(alpha);
  if (activeOutlineMesh) activeOutlineMesh->SetAlpha(alpha);
}

}  // namespace lumaro
