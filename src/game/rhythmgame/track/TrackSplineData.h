#pragma once
#include "engine/scene/Transform.h"
#include "game/rhythmgame/track/TrackSpline.h"

namespace lumaro {

class ITrackCreator;

// Where the track lies in the world, and what happens where on it. Progress runs from 0 at the far end to 1 at the
// bottom of the screen. The track is straight: only the shaders bend what is drawn. A track creator fills it, once for
// each track.
class TrackSplineData final : public Object {
 public:
  static constexpr float PIXELS_PER_TRACK_WIDTH = 768;

  TrackSpline Spline;
  float SplineProgressOfVisibleStart = 0;
  float SplineProgressOfPerfect = 0;
  float SplineProgressOfVisibleEnd = 0;
  float SplineProgressOfFadeStart = 0, SplineProgressOfFadeEnd = 0;
  float SplineProgressOfBendStart = 0, SplineProgressOfBendEnd = 0;
  float SplineBendStrengthMultiplier = 0;
  float PerfectZoneMaxPercentageOfIndent = 0, PerfectZoneMinPercentageOfIndent = 0;
  float TimeForInteractionToTravelFromVisibleToPerfect = 0;  // seconds
  int ForcePerfectBarColorToStreakIndex = -1;                // -1: the bar follows the streak
  Ref<ITrackCreator> TrackCreator;

  float FullTrackWidth() const { return fullTrackWidth; }  // of all lanes, in world units
  void SetFullTrackWidth(float width);
  float PixelsPerUnit() const { return pixelsPerUnit; }  // of art that is drawn 768 pixels wide for the whole track

  TrackSpline::TrackSplinePoint CalculatePositionAndOrientOnSpline(float splineProgress) const;
  // Looking towards the far end. The side offset goes along the world's x axis. Returns the point itself, without
  // offsets.
  TrackSpline::TrackSplinePoint PositionAndOrientTransformOnSpline(
      float splineProgress, float sideOffset, float upOffset, Transform& transform) const;
  TrackSpline::TrackSplinePoint PositionAndOrientTransformOnSpline(float splineProgress, Transform& transform) const {
    return PositionAndOrientTransformOnSpline(splineProgress, 0, 0, transform);
  }

  // For meshes: densest at the far end, where perspective shrinks the track most.
  std::vector<TrackSpline::TrackSplinePoint> GetPointsBestToVisuallyRepresentTrack(int numPoints) const;
  std::vector<TrackSpline::TrackSplinePoint> GetPointsBestToVisuallyRepresentTrack(
      int numPoints, float startFraction, float endFraction) const;

 private:
  float fullTrackWidth = 0, pixelsPerUnit = 0;
};

}  // namespace lumaro
