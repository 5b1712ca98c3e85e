#pragma once
#include "game/rhythmgame/notes/InteractionInfo.h"
#include "game/rhythmgame/notes/RhythmGameSpline.h"

namespace lumaro {

class GameInteractionData;
class IRhythmGameTrack;

struct SwitchHoldInteractionTimeAndLaneOffsetPoint {
  double SplineTime = 0;  // path time
  float LaneOffset = 0;   // a lane, from 1; fractional between two
};

// The two paths of a switch-hold. The reference path follows the beatmap, and fingers are judged by their distance from
// it. The active path is what is drawn: while the note is held, it begins at the finger and joins the reference path
// soon after.
class SwitchHoldSpline final {
 public:
  static constexpr double NotTouched = -100;  // in place of a path time

  explicit SwitchHoldSpline(const Interaction& owner) : interaction(owner) {}
  void Setup();  // after the note has its info
  void GenerateActiveSpline(double touchSplineTime);
  void ResetActiveSpine() { GenerateActiveSpline(NotTouched); }

  const RhythmGameSpline& Spline() const { return spline; }
  const RhythmGameSpline& ReferenceSpline() const { return referenceSpline; }
  double IntermediateBeatsEndTime() const;  // path time of the note's last beat

  double CalculateSplineTimeFromSongTime(double songTime) const;
  double CalculateSplineTimeFromSplinePosition(Vec2 position) const;  // at most the path's end

  // ---- Judgement. Screen positions are pixels.
  Vec2 CalculateSplinePositionFromCameraPosition(Vec3 screenPosition, double songTime) const;  // zero beside the track
  // only sideways distance counts
  ScoreType CalculateProximityscoreFromScreenPosition(double songTime, Vec2 screenPosition) const;
  ScoreType CalculateProximityScoreFromDistance(float distance, float laneChangeLerp) const;
  float CalculateLaneChangeLerp(const RhythmGameSplinePosition& position) const;  // 0: straight, 1: changing lanes
  // the distance that is too far
  float GetSwitchHoldProximityMultiplierForScoreType(ScoreType scoreType, float laneChangeLerp) const;
  float CenterOfFirstLane() const;  // world units from the track's middle
  float LaneWidth() const;
  float TileWidth() const;

 private:
  struct ReferenceInteractionPoint {
    int Lane = 0;  // from 1
    float BeatOffset = 0;
    bool Locked = false;  // keeps its own lane, though it lies in the middle of a straight run
  };
  using Corners = std::vector<SwitchHoldSplinePoint>;

  void GenerateReferenceInteractionPoints();
  void GenerateInteractionPointsForTime(double touchSplineTime);
  void SoftenEarlyDoubleChange();
  void GenerateSplineInteractionPoints(std::size_t count, Corners& corners) const;  // of the first points
  SwitchHoldSplinePoint CreateCorner(std::size_t index, std::size_t count) const;
  void MergeReferencePointsOver(double splineTime);
  void GenerateSplineMesh(RhythmGameSpline& path, const Corners& corners) const;

  const InteractionInfo& Info() const;
  double GetStartBufferDuration() const;  // how long the tile is before its perfect moment
  double CalculateSplineTimeFromBeat(float beatIndex) const;
  float ConvertTimeToDistance(double time) const;
  double ConvertDistanceToTime(float distance) const;
  Vec2 PositionOf(const SwitchHoldInteractionTimeAndLaneOffsetPoint& point) const;

  const Interaction& interaction;
  Inject<TrackSplineData> trackSplineData;
  Inject<TrackSplineBeatmapData> trackSplineBeatmapData;
  Inject<GameInteractionData> gameInteractionData;
  Inject<config::GameConfig> gameConfig;
  Inject<IRhythmGameTrack> trackView;

  RhythmGameSpline spline, referenceSpline;
  std::vector<ReferenceInteractionPoint> referenceInteractionPoints;
  std::vector<SwitchHoldInteractionTimeAndLaneOffsetPoint> interactionPoints;  // of the last path that was made
  Corners referencePoints, activePoints;
};

}  // namespace lumaro
