#include "game/rhythmgame/visuals/notes/MissInteractionVisual.h"

#include "game/app/contexts/DiEngineExtensions.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

void MissInteractionVisual::DoAllocations() {
  const float width = trackSplineBeatmapData->LaneWidth / 2;
  crossMeshSprite->Initialise(trackSplineData->PixelsPerUnit());
  crossMeshSprite->Create(width, crossMeshSprite->GetHeightForWidth(width));
  Hide();
}

void MissInteractionVisual::Show(double appear, double interactionPoint, float side, float beatsInHeightModifier) {
  songTimeOfAppear = appear;
  songTimeOfInteractionPoint = interactionPoint;
  sideOffset = side;
  splineProgressPerSecond =
      (trackSplineData->SplineProgressOfPerfect - trackSplineData->SplineProgressOfVisibleStart) /
      (trackSplineBeatmapData->DefaultTimeForBeatBetweenVisibleAndPerfect * beatsInHeightModifier);
  isComplete = false;
  Owner()->SetActive(true);
  Tick(appear);
}

void MissInteractionVisual::Tick(double songTime) {
  if (isComplete) return;
  if (songTime < songTimeOfAppear || songTime >= songTimeOfAppear + ACTIVE_TIME) return Hide();
  const float progress =
      trackSplineData->SplineProgressOfPerfect +
      static_cast<float>(songTime - songTimeOfInteractionPoint) * splineProgressPerSecond;
  trackSplineData->PositionAndOrientTransformOnSpline(progress, sideOffset, 0, *Placement());
  crossMeshSprite->SetAlpha(static_cast<float>(1 - (songTime - songTimeOfAppear) / ACTIVE_TIME));
}

void MissInteractionVisual::Hide() {
  isComplete = true;
  Owner()->SetActive(false);
}

void MissInteractionVisuals::OnInjected() {
  if (eventBus) eventBus->AddListener<PlayAgainEvent>(this, &MissInteractionVisuals::OnPlayAgain);
}

// This waits for the first miss, because the width of the track is known by then.
void MissInteractionVisuals::Prepare() {
  while (crosses.size() < kMostCrosses) {
    crosses.push_back(Instantiate(*injector, missInteractionVisualPrefab, Placement()));
    crosses.back()->DoAllocations();
  }
}

void MissInteractionVisuals::Show(double songTimeAtMiss, double songTimeOfMissedInteraction, float offsetFromSpline,
                                  float travelTimeModifier) {
  Prepare();
  crosses[next++ % crosses.size()]->Show(
      songTimeAtMiss, songTimeOfMissedInteraction, offsetFromSpline, travelTimeModifier);
}

void MissInteractionVisuals::Tick(double songTime) {
  for (const Ref<MissInteractionVisual>& cross : crosses) cross->Tick(songTime);
}

void MissInteractionVisuals::Reset() {
  for (const Ref<MissInteractionVisual>& cross : crosses) cross->Hide();
}

}  // namespace lumaro
