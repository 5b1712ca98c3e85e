#include "game/rhythmgame/visuals/notes/TapInteractionVisual3DBendy.h"

#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/notes/Interaction.h"

namespace lumaro {

void TapInteractionVisual3DBendy::DoAllocations() {
  TileVisual3DBendy::DoAllocations();
  hazeMesh->Initialise();
  hazeMesh->SetMaterial(rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::InteractionBendyHaze));
}

// The mesh for stars has no glow, so that the icon is easy to see.
bool TapInteractionVisual3DBendy::UsesCheckpointMesh() const {
  return interaction->CollectableType() != CollectableType::None;
}
bool TapInteractionVisual3DBendy::HasEffects() const {
  return !UsesCheckpointMesh() && developerSettings->DebugSettings_TileVfx.Value();
}

void TapInteractionVisual3DBendy::ShapeMeshes(const InteractionVisualSizeInformation& size) {
  const float width = size.VisualWidthInWorldUnits, height = size.VisualHeightInWorldUnits;
  activeBaseMesh->CreateMesh(width, height, 0);
  if (activeOutlineMesh)
    activeOutlineMesh->CreateMesh(width, height, activeBaseMesh->GetHeightForWidth(width) * outlineHeightScale);
  if (HasEffects()) hazeMesh->CreateMesh(width, HeightOfBody() * hazeHeightScale);
}

void TapInteractionVisual3DBendy::OnHit(double songTime) {
  if (!ShowsHitAnimation()) {
    visualComplete = true;
    return;
  }
  StayWhereCaught(songTime);
  TurnIntoLight(0.6f);
  ShowHit(interaction->Info().FirstLaneIndex());
  FadeOut(songTime);
}

void TapInteractionVisual3DBendy::TintLight(Color color) { hazeMesh->TintMaterial(color); }

}  // namespace lumaro
