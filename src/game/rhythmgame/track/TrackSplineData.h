#pragma once
#include "engine/scene/Transform.h"
#include "game/rhythmgame/track/TrackSpline.h"

namespace lumaro {

class ITrackCreator;

// The position of the track in the 3D scene, and the important positions on it. The track itself is straight. Only the
// shaders bend it. An ITrackCreator sets these values for each new track.
//
// A song measures time and place in five ways:
//   beats         the beatmap's notes; beat b is at b * BeatmapInstance::BeatIndexToSeconds()
//   seconds       the song's time, which decides every judgement
//   progress      the position along the track, as below; a note moves SplineProgressPerSecond
//   world units   lengths in the scene; the whole track is Spline.TotalLength() long
//   screen        shares of its width and height, so that the track looks the same on all phones (TrackLayout)
//
//        ______         progress 0, the far end
//       /      \        SplineProgressOfVisibleStart: a note appears
//      /  [==]  \       the note comes closer
//     /==========\      SplineProgressOfPerfect: the song has reached the time of the note
//    /____________\     progress 1, the bottom of the screen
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
  int ForcePerfectBarColorToStreakIndex = -1;                // -1: the colour depends on the streak
  Ref<ITrackCreator> TrackCreator;

  float FullTrackWidth() const { return fullTrackWidth; }  // the width of all lanes together, in world units
  void SetFullTrackWidth(float width);
  float PixelsPerUnit() const { return pixelsPerUnit; }  // for pictures in which the whole track is 768 pixels wide

  TrackSpline::TrackSplinePoint CalculatePositionAndOrientOnSpline(float splineProgress) const;
  // The object looks towards the far end. sideOffset moves it along the x axis. Returns the point on the track without
  // the offsets.
  TrackSpline::TrackSplinePoint PositionAndOrientTransformOnSpline(
      float splineProgress, float sideOffset, float upOffset, Transform& transform) const;
  TrackSpline::TrackSplinePoint PositionAndOrientTransformOnSpline(float splineProgress, Transform& transform) const {
    return PositionAndOrientTransformOnSpline(splineProgress, 0, 0, transform);
  }

  // Returns points for meshes. There are more of them at the far end, because the perspective shrinks the track most
  // there.
  std::vector<TrackSpline::TrackSplinePoint> GetPointsBestToVisuallyRepresentTrack(int numPoints) const;
  std::vector<TrackSpline::TrackSplinePoint> GetPointsBestToVisuallyRepresentTrack(
      int numPoints, float startFraction, float endFraction) const;

 private:
  float fullTrackWidth = 0, pixelsPerUnit = 0;
};

}  // namespace lumaro
