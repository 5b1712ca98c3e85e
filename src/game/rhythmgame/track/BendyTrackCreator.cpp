#include "game/rhythmgame/track/BendyTrackCreator.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/config/values/VantorGameConfigExtensions.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/TrackSplineData.h"

namespace lumaro {

// On wide screens, the track does not use the full width and is centred.
static float UsedWidth(float width, float height, const config::GameConfig* gameConfig) {
  float ratio = VantorGameConfigExtensions::GetExtension_TrackCreatorSettings_MinAspectRatio(gameConfig).value_or(0);
  return ratio > 0 && height / width < ratio ? height / ratio : width;
}

// Returns the share of the screen's height that a notch covers.
static float TopInset() {
  Rect safe = Screen::SafeArea();
  float height = static_cast<float>(Screen::Height());
  return (height - safe.height - safe.y) / height;
}

void BendyTrackCreator::PopulateTrackSplineData(TrackSplineData& track, const Ref<Camera>& camera) {
  const Camera& eye = camera ? *camera : *rhythmGameAsset->InteractionCamera();
  float screenWidth = static_cast<float>(eye.PixelWidth()), height = static_cast<float>(eye.PixelHeight());
  float width = UsedWidth(screenWidth, height, gameConfig);

  // On the screen, the sides of the track are straight lines. They go through the points at the far end and at the end
  // point.
  float startWidth = width * Layout.ScreenWidthPercentageAtStart;
  float startHeight = height * (Layout.ScreenHeightPercentageAtStart - TopInset());
  float endWidth = width * Layout.ScreenWidthPercentageOfEndPoint;
  float endHeight = height * Layout.ScreenHeightPercentageOfEndPoint;
  float bottomWidth = endWidth + endHeight * (endWidth - startWidth) / (startHeight - endHeight);

  // In the 3D scene, the track has the same width everywhere. It only looks narrower because of the perspective.
  float startDepth = SCREEN_DISTANCE_FROM_CAMERA * width / startWidth,
        bottomDepth = SCREEN_DISTANCE_FROM_CAMERA * width / bottomWidth;
  float left = (screenWidth - bottomWidth) / 2;
  Vec3 start = eye.ScreenToWorldPoint({screenWidth / 2, startHeight, startDepth});
  Vec3 bottom = eye.ScreenToWorldPoint({screenWidth / 2, 0, bottomDepth});
  Vec3 bottomLeft = eye.ScreenToWorldPoint({left, 0, bottomDepth}),
       bottomRight = eye.ScreenToWorldPoint({screenWidth - left, 0, bottomDepth});

  track.Spline = TrackSpline().AddPoints(std::array{start, bottom});
  float rise = start.y - bottom.y, depth = start.z - bottom.z;
  float fromBottomToPerfect = rise * Layout.ScreenHeightPercentageOfPerfect / std::sin(std::atan2(rise, depth));
  track.SplineProgressOfPerfect = 1 - fromBottomToPerfect / track.Spline.TotalLength();
  track.SplineProgressOfVisibleStart = 0;
  track.SplineProgressOfVisibleEnd = 1;
  track.SetFullTrackWidth((bottomRight - bottomLeft).Length());

  track.SplineProgressOfFadeStart = Layout.FadeStartProgress;
  track.SplineProgressOfFadeEnd = Layout.FadeEndProgress;
  track.SplineProgressOfBendStart = Layout.BendStartProgress;
  track.SplineProgressOfBendEnd = Layout.BendEndProgress;
  track.SplineBendStrengthMultiplier = Layout.BendStrengthMultiplier;
  track.PerfectZoneMaxPercentageOfIndent = Layout.PerfectZoneMaxPercentageOfIndent;
  track.PerfectZoneMinPercentageOfIndent = Layout.PerfectZoneMinPercentageOfIndent;
  track.TimeForInteractionToTravelFromVisibleToPerfect = Layout.TimeForInteractionToTravelFromVisibleToPerfect;
  track.ForcePerfectBarColorToStreakIndex = Layout.ForcePerfectBarColorToStreakIndex;
  track.TrackCreator = this;
}

void BendyTrackCreator::FitCameraToTrack(const TrackSplineData& track, Camera& camera) const {
  const float screenWidth = static_cast<float>(camera.PixelWidth()), height = static_cast<float>(camera.PixelHeight());
  if (screenWidth <= 0 || height <= 0) return;
  // At this distance, a new track is as wide as the used part of the screen.
  const Vec3 top = camera.ViewportToWorldPoint({0.5f, 1, SCREEN_DISTANCE_FROM_CAMERA}),
             bottom = camera.ViewportToWorldPoint({0.5f, 0, SCREEN_DISTANCE_FROM_CAMERA});
  const float viewWidth = track.FullTrackWidth() * screenWidth / UsedWidth(screenWidth, height, gameConfig);
  camera.SetAspect(viewWidth / (top - bottom).Length());
}

}  // namespace lumaro
