#include "game/rhythmgame/visuals/track/TrackViewBendyRhythmGame.h"

#include "game/config/values/SongExtensions.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/track/ITrackCreator.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/visuals/track/TrackControllerViewLanesFeedback.h"

namespace lumaro {

static constexpr float kSecondsToFold = 0.7f;

void TrackViewBendyRhythmGame::OnInjected() {
  rhythmGameTweakables->AddListener(this, /*notifyImmediately=*/true);
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  if (eventBus) eventBus->AddListener<GameControllerStateChangedEvent>(this, &TrackViewBendyRhythmGame::OnStateChanged);
}

void TrackViewBendyRhythmGame::OnStateChanged(const GameControllerStateChangedEvent& event) {
  using State = GameController::StateType;
  isOver = event.NewState == State::SongCompleteWaitingForResults || (isOver && event.NewState == State::Results);
}

// The player can resize the window during a song.
void TrackViewBendyRhythmGame::OnUpdate() {
  if (trackSplineData && trackSplineData->TrackCreator)
    trackSplineData->TrackCreator->FitCameraToTrack(*trackSplineData, *rhythmGameAsset->InteractionCamera());
  const float target = isOver ? std::min(foldedAway + FrameClock::Current().DeltaTime() / kSecondsToFold, 1.0f) : 0.0f;
  if (target != std::exchange(foldedAway, target) && bendySkin) bendySkin->FoldAway(target * target);
}

void TrackViewBendyRhythmGame::RhythmGameDataChanged(
    TrackSplineData* spline, TrackSplineBeatmapData* lanes, BeatmapInstance* beatmapInstance) {
  trackSplineData = spline;
  if (!bendySkin) return;
  bendySkin->Populate(
      {.Skin = SkinOf(trackSkinProvider),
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
