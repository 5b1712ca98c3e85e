/*
 * Builds one strip on each side of the track for its shadow when a song's track arrives, and shows
 * or hides it with the tweakables.
 */
#include "game/rhythmgame/surroundings/TrackDropShadow.h"

#include "game/rhythmgame/track/TrackSplineBeatmapData.h"

namespace lumaro {

void TrackDropShadow::OnInjected() {
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
}

void TrackDropShadow::RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData* lanes, BeatmapInstance*) {
  if (!track || !lanes) return;
  const float edge = track->FullTrackWidth() / 2;  // also works with more than three lanes
  band.Begin();
  // With a coverage of 0.6, the strips run from progress 0.4 to progress 1, which is at the
  // player.
  for (float way : {-1.0f, 1.0f}) band.Add(*track, way, edge, edge + shadowHeight, 1 - trackCoveragePercentage);
  band.Show(meshFilter.get());
}

void TrackDropShadow::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  if (visualRoot) visualRoot->SetActive(tweakables.IsTweakableVisualsEnabled(RhythmGameTweakables::Tweakable::Track));
}

}  // namespace lumaro
