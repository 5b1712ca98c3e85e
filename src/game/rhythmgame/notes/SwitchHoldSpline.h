#pragma once
#include "game/rhythmgame/notes/InteractionInfo.h"
#include "game/rhythmgame/notes/RhythmGameSpline.h"

namespace lumaro {

class GameInteractionData;
class IRhythmGameTrack;

struct SwitchHoldInteractionTimeAndLaneOffsetPoint {
  double SplineTime = 0;  // path time
  float LaneOffset = 0;   // the lane, starting at 1; can be a fraction between two lanes
};

// The two paths of a switch hold. The reference path comes from the beatmap. Judgements depend on the finger's distance
// from it. The active path is the one that is drawn. While the player holds the note, it starts at the finger and soon
// joins the reference path.
class SwitchHoldSpline final {
 public:
  static constexpr double NotTouched = -100;  // used instead of a path time

  explicit SwitchHoldSpline(const Interaction& owner) : interaction(owner) {}
  void Setup();  // call this when the note has its InteractionInfo
  void GenerateActiveSpline(double touchSplineTime);
  void ResetActiveSpine() { GenerateActiveSpline(NotTouched); }

  const RhythmGameSpline& Spline() const { return spline; }
  const RhythmGameSpline& ReferenceSpline() const { return referenceSpline; }
  double IntermediateBeatsEndTime() const;  // the path time of the last beat

  double CalculateSplineTimeFromSongTime(double songTime) const;
  double CalculateSplineTimeFromSplinePosition(Vec2 position) const;  // never after the end of the path

  // ---- Judgement. Screen positions are in pixels.
  // Returns (0, 0) for a position beside the track.
  Vec2 CalculateSplinePositionFromCameraPosition(Vec3 screenPosition, double songTime) const;
  // Only considers the horizontal distance.
  ScoreType CalculateProximityscoreFromScreenPosition(double songTime, Vec2 screenPosition) const;
  ScoreType CalculateProximityScoreFromDistance(float distance, float laneChangeLerp) const;
  float CalculateLaneChangeLerp(const RhythmGameSplinePosition& position) const;  // 0: straight, 1: lane change
  // Returns the distance below which this judgement is given.
  float GetSwitchHoldProximityMultiplierForScoreType(ScoreType scoreType, float laneChangeLerp) const;
  float CenterOfFirstLane() const;  // world units from the centre of the track
  float LaneWidth() const;
  float TileWidth() const;
  static constexpr float kTileWidthInLanes = 0.9f;

 private:
  struct ReferenceInteractionPoint {
    int Lane = 0;  // starts at 1
    float BeatOffset = 0;
    bool Locked = false;  // true: this point is kept even if the path is straight there
  };
  using Corners = std::vector<SwitchHoldSplinePoint>;

  void GenerateReferenceInteractionPoints();
  void GenerateInteractionPointsForTime(double touchSplineTime);
  void SoftenEarlyDoubleChange();
  // Uses only the first "count" points.
  void GenerateSplineInteractionPoints(std::size_t count, Corners& corners) const;
  SwitchHoldSplinePoint CreateCorner(std::size_t index, std::size_t count) const;
  void MergeReferencePointsOver(double splineTime);
  void GenerateSplineMesh(RhythmGameSpline& path, const Corners& corners) const;

  const InteractionInfo& Info() const;
  double GetStartBufferDuration() const;  // the length of the tile before its perfect time, in seconds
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
  // The points of the path that was calculated last.
  std::vector<SwitchHoldInteractionTimeAndLaneOffsetPoint> interactionPoints;
  Corners referencePoints, activePoints;
};

}  // namespace lumaro
