/*
 * Slides the two flame meshes along the track to show the visual intensity. A new track fixes
 * their offset to a common parent, and from then on only the parent moves. A new intensity level
 * starts a tween, whose callback moves the parent.
 */
#include "game/rhythmgame/surroundings/TrackSideFlames.h"

#include "game/graphics/VantorFeatureScaling.h"

namespace lumaro {

void TrackSideFlames::OnInjected() {
  rhythmGameDataChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
  visualIntensityChangeNotifier->AddChangeListener(this, /*notifyImmediately=*/false);
}

void TrackSideFlames::Initialise() {
  currentIntensityIndex = 0;
  for (const Ref<TrackFlameMesh>& flames : {LeftFlameMesh, RightFlameMesh})
    if (flames) flames->Initialise();
}

const TrackSideFlames::IntensityLevelLevelData* TrackSideFlames::DataFor(int intensityLevel) const {
  // Looks for exactly this level and does not fall back to a lower one.
  auto found = std::ranges::find(intensityLevels, intensityLevel, &IntensityLevelLevelData::IntensityLevel);
  return found == intensityLevels.end() ? nullptr : &*found;
}

// Places the flames so that they cover the whole track when their parent is at the far end. When the parent moves
// towards the player, the flames get shorter.
void TrackSideFlames::RhythmGameDataChanged(TrackSplineData* track, TrackSplineBeatmapData*, BeatmapInstance*) {
  if (!track) return;
  trackSplineData = track;
  if (!visualsParent) visualsParent = SceneObject::Create("FlamesTrackParent", Placement());
  for (const Ref<TrackFlameMesh>& flames : {LeftFlameMesh, RightFlameMesh}) {
    if (!flames) continue;
    // Detached and reset first, because the offset from the previous track must not carry over to
    // the new one.
    flames->Placement()->SetParent(nullptr, /*keepWorldPlacement=*/false);
    flames->Placement()->SetPosition({});
    flames->Placement()->SetRotation({});
  }
  // Must come before the flames get their parent. Keeping the world placement then stores their
  // offset from progress 0, so the parent shows them in full length there.
  MoveTo(0);
  for (const Ref<TrackFlameMesh>& flames : {LeftFlameMesh, RightFlameMesh})
    if (flames) flames->Placement()->SetParent(visualsParent->Transform(), /*keepWorldPlacement=*/true);
  const IntensityLevelLevelData* data = DataFor(currentIntensityIndex);
  // Without data for the level, the flames go to 1, out of sight.
  MoveTo(data ? data->TrackProgress : 1);
  visualsParent->SetActive(featureScaling->GameTileVFXActive());
}

void TrackSideFlames::MoveTo(float progress) {
  shownProgress = progress;
  if (trackSplineData && visualsParent)
    trackSplineData->PositionAndOrientTransformOnSpline(progress, *visualsParent->Transform());
}

void TrackSideFlames::VisualIntensityChanged(int intensityLevel, bool instant) {
  const IntensityLevelLevelData* data = DataFor(intensityLevel);
  // An unknown level keeps the current index and target.
  if (!data) return;
  currentIntensityIndex = intensityLevel;
  // Starts from the shown place, so a change during a running tween does not make the flames jump.
  climb.TweenForSystemTime(shownProgress, data->TrackProgress, intensityChangeAnimationDuration, EaseKind::OutQuad);
}

}  // namespace lumaro
