#include "game/rhythmgame/visuals/notes/HoldInteractionVisual3DBendy.h"

#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/Interpclamp.h"

namespace lumaro {

bool HoldInteractionVisual3DBendy::HasEffects() const { return !interaction->IsCheckpoint() && deviceSettings->DebugSettings_TileVfx.Value(); }
bool HoldInteractionVisual3DBendy::UsesCheckpointMesh() const { return interaction->IsCheckpoint(); }
bool HoldInteractionVisual3DBendy::HasOutline() const { return interaction->CollectableType() != CollectableType::None; }
double HoldInteractionVisual3DBendy::TimeOfBodysEnd() const { return interaction->Info().EndExecuteTime; }

void HoldInteractionVisual3DBendy::OnRelease(double songTime) {
  if (ShowsHitAnimation()) FadeOut(songTime);
  else visualComplete = true;
}

double HoldInteractionVisual3DBendy::GetVisibleEndTime(double songTime) const {
  const InteractionInfo& info = interaction->Info();
  return GetVisualEndTime(songTime) + std::min(0.0, info.SquaredBorderWithZiduDiruOnLane - info.EndExecuteTime);
}

Vec3 HoldInteractionVisual3DBendy::GetCollectablePosition(double songTime) {
  const InteractionInfo& info = interaction->Info();
  const double start = GetVisibleStartTime(songTime), end = GetVisibleEndTime(songTime);
  return ScreenPositionOf(interaction->GetSplineProgressForTime(songTime, Interpclamp(start, end, songTime, info.StartExecuteTime, info.EndExecuteTime)));
}

}  // namespace lumaro
