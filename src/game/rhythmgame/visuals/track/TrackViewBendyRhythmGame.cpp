#include "game/rhythmgame/visuals/track/TrackViewBendyRhythmGame.h"

#include "game/config/values/SongExtensions.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/RhythmGameAsset.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/visuals/track/TrackControllerViewLanesFeedback.h"

namespace lumaro {

void TrackViewBendyRhythmGame::OnInjected() {
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
}

// The player can resize the window during a song.
void TrackViewBendyRhythmGame::OnUpdate() {
  if (trackSplineData && trackSplineData->TrackCreator)
    trackSplineData->TrackCreator->FitCameraToTrack(*trackSplineData, *rhythmGameAsset->InteractionCamera());
}

void TrackViewBendyRhythmGame::RhythmGameDataChanged(
    TrackSplineData* spline, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmapInstance) {
  trackSplineData = spline;
  if (!bendySkin) return;
  bendySkin->Populate(
      {.Skin = trackSkinProvider ? trackSkinProvider->Skin() : nullptr,
       .IsDeluxeMode = gameInteractionData->IsDeluxeMode(),
       .TrackGlowColor = SongExtensions::GetTrackGlowColor(beatmapInstance->SongTemplate().get()),
       .TrackSplineData = spline,
       .TrackSplineBeatmapData = lanes});
}

void TrackViewBendyRhythmGame::RhythmGameTweakablesChanged(RhythmGameTweakables& tweakables) {
  processingEnabled = tweakables.IsTweakableProcessingEnabled(RhythmGameTweakables::Tweakable::Track);
  if (visualRoot) visualRoot->SetActive(tweakables.IsTweakableVisualsEnabled(RhythmGameTweakables::Tweakable::Track));
}

void TrackViewBendyRhythmGame::Tick(double songTime) {
  if (processingEnabled && bendySkin) bendySkin->Tick(songTime);
}

IRhythmGameLanesFeedback* TrackViewBendyRhythmGame::LanesFeedback() {
  return bendySkin ? bendySkin->LanesFeedback() : nullptr;
}

TrackTouchResults TrackViewBendyRhythmGame::GetTouchOnTrack(Vec3 screenPosition) {
  TrackTouchResults touch;
  touch.ScreenPosition = screenPosition;
  const std::optional<RayHit> hit =
      Raycast(rhythmGameAsset->InteractionCamera()->ScreenPointToRay(screenPosition.xy()));
  if (!hit || !bendySkin || hit->collider != bendySkin->TrackCollider()) return touch;
  touch.OnTrack = true;
  touch.WorldPosition = hit->point;
  touch.Normal = hit->normal;
  touch.SplineProgress = trackSplineData->Spline.GetClosestProgressToPosition(hit->point);
  touch.SplinePoint = trackSplineData->CalculatePositionAndOrientOnSpline(touch.SplineProgress);
  const Vec3 middle = touch.SplinePoint.position;
  touch.DistanceFromSpline = (hit->point - middle).Length() * (hit->point.x < middle.x ? -1.0f : 1.0f);
  return touch;
}

}  // namespace lumaro
