#include "game/rhythmgame/visuals/notes/HoldInteractionVisual3DBendy.h"

#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/notes/Interaction.h"

namespace lumaro {

bool HoldInteractionVisual3DBendy::HasEffects() const {
  return !interaction->IsCheckpoint() && developerSettings->DebugSettings_TileVfx.Value();
}
bool HoldInteractionVisual3DBendy::UsesCheckpointMesh() const { return interaction->IsCheckpoint(); }
bool HoldInteractionVisual3DBendy::HasOutline() const {
  return interaction->CollectableType() != CollectableType::None;
}
double HoldInteractionVisual3DBendy::TimeOfBodysEnd() const { return interaction->Info().EndExecuteTime; }

void HoldInteractionVisual3DBendy::OnRelease(double songTime) {
  if (ShowsHitAnimation()) FadeOut(songTime);
  else visualComplete = true;
}

}  // namespace lumaro
