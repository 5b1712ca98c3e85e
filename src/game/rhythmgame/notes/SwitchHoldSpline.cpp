#include "game/rhythmgame/notes/SwitchHoldSpline.h"

#include "core/math/Interpclamp.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/InteractionUtils.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "model/config/notes.h"

namespace lumaro {

namespace {

constexpr float kStraightEnd = 0.05f;       // seconds; the path reaches its last lane this long before its end
constexpr float kSuddenLaneChange = 0.05f;  // seconds
// The points after the finger that are calculated again; the rest comes from the reference path.
constexpr int kRecomputedPoints = 4;
constexpr float kCurveFraction = 0.5f;  // as a share of each side of a corner
constexpr float kLeastTurn = 0.01f;     // the sine of the smallest angle that counts as a corner

float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
float CrossZ(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
Vec2 DirectionOr(Vec2 v, Vec2 otherwise) {
  float length = v.Length();
  return length > 1e-5f ? Vec2{v.x / length, v.y / length} : otherwise;
}

// Returns the point where two lines cross. Each line is defined by a point and a direction.
Vec2 GetLineIntersection(Vec2 p0, Vec2 d0, Vec2 p1, Vec2 d1) {
  Vec2 between = p0 - p1;
  float parallel = CrossZ(d0, d1);
  if (between == Vec2() || parallel == 0) return p0;
  return p0 + d0 * (-CrossZ(between, d1) / parallel);
}

// Two neighbouring curves share the distance between them in proportion to their lengths.
float Share(float mine, float neighbours) { return mine + neighbours == 0 ? 0 : mine / (mine + neighbours); }

using Corner = SwitchHoldSplinePoint;

// Shortens a curve so that it does not overlap with its neighbours, and calculates its circle.
void FitArc(const Corner& corner, Corner::Arc& arc, const Corner::Arc& before, const Corner::Arc& after) {
  Vec2 forwards = corner.SplineTangentBefore, onwards = corner.SplineTangentAfter;
  float overlapBefore =
      Share(arc.optimalHalfLength, before.optimalHalfLength) * Dot(before.optimalEnd - arc.optimalStart, forwards);
  float overlapAfter =
      Share(arc.optimalHalfLength, after.optimalHalfLength) * -Dot(onwards, after.optimalStart - arc.optimalEnd);
  float shorter = std::clamp(std::max(overlapBefore, overlapAfter), 0.0f, arc.optimalHalfLength);
  Vec2 start = arc.optimalStart + forwards * shorter, end = arc.optimalEnd - onwards * shorter;
  arc.center =
      GetLineIntersection(start, corner.CurveCorrectedPerpBefore * -1, end, corner.CurveCorrectedPerpAfter * -1);
  arc.radius = (start - arc.center).Length();
}

}  // namespace

const InteractionInfo& SwitchHoldSpline::Info() const { return interaction.Info(); }
float SwitchHoldSpline::LaneWidth() const { return trackSplineData->FullTrackWidth() / 3; }
float SwitchHoldSpline::TileWidth() const { return LaneWidth() * kTileWidthInLanes; }

// ---- Times and positions

double SwitchHoldSpline::GetStartBufferDuration() const {
  return Info().StartExecuteTime - Info().VisualSizeInformation.VisualStartTimeInSeconds;
}
double SwitchHoldSpline::CalculateSplineTimeFromBeat(float beatIndex) const {
  return static_cast<float>((beatIndex - Info().StartBeatIndex) * Info().TimePerBeat);
}
double SwitchHoldSpline::CalculateSplineTimeFromSongTime(double songTime) const {
  return static_cast<float>(songTime - Info().StartExecuteTime);
}
float SwitchHoldSpline::ConvertTimeToDistance(double time) const {
  return static_cast<float>(Info().VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits * time);
}
double SwitchHoldSpline::ConvertDistanceToTime(float distance) const {
  return distance / Info().VisualSizeInformation.TrackSplineDistancePerSecondWorldUnits;
}
double SwitchHoldSpline::CalculateSplineTimeFromSplinePosition(Vec2 position) const {
  return std::min(ConvertDistanceToTime(position.y), referenceSpline.EndTime());
}
double SwitchHoldSpline::IntermediateBeatsEndTime() const {
  return Info().TimePerBeat * Info().IntermediateBeatsEndIndex - Info().StartExecuteTime;
}

Vec2 SwitchHoldSpline::PositionOf(const SwitchHoldInteractionTimeAndLaneOffsetPoint& point) const {
  return {LaneWidth() * (point.LaneOffset - 1 - static_cast<float>(Info().FirstLaneIndex())),
          ConvertTimeToDistance(point.SplineTime)};
}

// ---- Reference path

void SwitchHoldSpline::Setup() {
  GenerateReferenceInteractionPoints();
  GenerateInteractionPointsForTime(NotTouched);
  GenerateSplineInteractionPoints(interactionPoints.size(), referencePoints);
  GenerateSplineMesh(referenceSpline, referencePoints);
  GenerateSplineMesh(spline, referencePoints);
}

// The path reaches its last lane early, so that its end is straight.
void SwitchHoldSpline::GenerateReferenceInteractionPoints() {
  const std::vector<config::InteractionPoint*> points = logic::GetPoints(*Info().Data);
  const config::InteractionPoint& last = *points.back();
  float secondsPerBeat = static_cast<float>(Info().TimePerBeat);
  float straightFrom = secondsPerBeat * last.BeatOffset - kStraightEnd, changedBy = straightFrom - kStraightEnd;

  referenceInteractionPoints.clear();
  bool onAnotherLane = true;
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    if (points[i]->BeatOffset * secondsPerBeat >= changedBy) continue;  // too close to the end
    referenceInteractionPoints.push_back({points[i]->Lane, points[i]->BeatOffset});
    onAnotherLane = points[i]->Lane != last.Lane;
  }
  if (onAnotherLane) referenceInteractionPoints.push_back({last.Lane, changedBy / secondsPerBeat, /*Locked=*/true});
  referenceInteractionPoints.push_back({last.Lane, straightFrom / secondsPerBeat, /*Locked=*/true});
  referenceInteractionPoints.push_back({last.Lane, last.BeatOffset});
}

void SwitchHoldSpline::GenerateInteractionPointsForTime(double touch) {
  const std::vector<ReferenceInteractionPoint>& points = referenceInteractionPoints;
  interactionPoints.clear();
  std::optional<SwitchHoldInteractionTimeAndLaneOffsetPoint> start, end;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const ReferenceInteractionPoint& point = points[i];
    const ReferenceInteractionPoint* before = i > 0 ? &points[i - 1] : nullptr;
    const ReferenceInteractionPoint* next = i + 1 < points.size() ? &points[i + 1] : nullptr;
    double time = CalculateSplineTimeFromBeat(point.BeatOffset),
           nextTime = next ? CalculateSplineTimeFromBeat(next->BeatOffset) : time;
    if (nextTime < touch) continue;  // the finger is behind this point

    float lane = static_cast<float>(point.Lane);
    if (touch > time) {  // the finger is between this point and the next one
      start = {touch, static_cast<float>(Interpclamp(lane, next ? next->Lane : point.Lane, touch, time, nextTime))};
      bool turns = !next || next->Lane != point.Lane || point.Locked;
      if (turns && !InteractionUtils::TimesAreApproximatelyTheSame(nextTime, touch))
        interactionPoints.push_back(*start);
      continue;
    }
    if (!before) start = {time, lane};
    if (!next) end = {time, lane};
    bool straight = (!before || before->Lane == point.Lane) && (!next || next->Lane == point.Lane) && (before || next);
    if (!straight || point.Locked) interactionPoints.push_back({time, lane});
  }
  double buffer = GetStartBufferDuration();
  if (start) interactionPoints.insert(interactionPoints.begin(), {start->SplineTime - buffer, start->LaneOffset});
  SoftenEarlyDoubleChange();
  if (end)
    interactionPoints.push_back(
        {interaction.HasFlick() ? end->SplineTime + buffer : std::max(end->SplineTime, buffer + touch),
         end->LaneOffset});
}

// If a second lane change follows directly after the first, the tile would overlap itself. This moves the first point
// to avoid that.
void SwitchHoldSpline::SoftenEarlyDoubleChange() {
  if (interactionPoints.size() < 4) return;
  const auto &p0 = interactionPoints[0], &p2 = interactionPoints[2], &p3 = interactionPoints[3];
  auto& p1 = interactionPoints[1];
  if (p1.LaneOffset == p2.LaneOffset || p2.LaneOffset == p3.LaneOffset) return;
  float length = std::abs(static_cast<float>(p2.SplineTime - p1.SplineTime));
  p1.SplineTime = Interpclamp(p1.SplineTime, (p0.SplineTime + p2.SplineTime) / 2, length, kSuddenLaneChange, 0);
  p1.LaneOffset =
      static_cast<float>(Interpclamp(p1.LaneOffset, (p0.LaneOffset + p2.LaneOffset) / 2, length, kSuddenLaneChange, 0));
}

void SwitchHoldSpline::GenerateSplineInteractionPoints(std::size_t count, Corners& corners) const {
  count = std::min(count, interactionPoints.size());
  corners.clear();
  for (std::size_t i = 0; i < count; ++i) corners.push_back(CreateCorner(i, count));
  for (std::size_t i = 1; i + 1 < count; ++i) {
    FitArc(corners[i], corners[i].Inner, corners[i - 1].Outer, corners[i + 1].Outer);
    FitArc(corners[i], corners[i].Outer, corners[i - 1].Inner, corners[i + 1].Inner);
  }
}

SwitchHoldSplinePoint SwitchHoldSpline::CreateCorner(std::size_t index, std::size_t count) const {
  Corner corner;
  corner.SplineTime = interactionPoints[index].SplineTime;
  Vec2 position = corner.SplinePosition = PositionOf(interactionPoints[index]);
  Vec2 b{0, 1}, a{0, 1};  // the directions before and after the corner
  if (index > 0) b = DirectionOr(position - PositionOf(interactionPoints[index - 1]), b);
  if (index + 1 < count) a = DirectionOr(PositionOf(interactionPoints[index + 1]) - position, a);
  float turn = b.y * a.x - b.x * a.y;
  // Because of rounding errors, a path across two lanes is not perfectly straight in the middle lane. The intersection
  // of its edges would then be at a random point.
  if (std::abs(turn) < kLeastTurn && Dot(a, b) > 0) {
    a = b;
    turn = 0;
  }
  corner.SplineTangentBefore = b;
  corner.SplineTangentAfter = a;

  const float halfWidth = TileWidth() * 0.5f;
  corner.CurvesAwayFromPerp = turn < 0;
  auto outwards = [&](Vec2 way) { return turn < 0 ? Vec2{way.y, -way.x} : Vec2{-way.y, way.x}; };
  corner.CurveCorrectedPerpBefore = outwards(b);
  corner.CurveCorrectedPerpAfter = outwards(a);
  float leg = halfWidth * std::abs(turn);
  for (auto [arc, side] : {std::pair(&corner.Inner, -halfWidth), std::pair(&corner.Outer, halfWidth)}) {
    Vec2 start = position - b * leg + corner.CurveCorrectedPerpBefore * side,
         end = position + a * leg + corner.CurveCorrectedPerpAfter * side;
    float half = (start - GetLineIntersection(start, b, end, a * -1)).Length() * kCurveFraction;
    arc->optimalStart = start + b * half;
    arc->optimalEnd = end - a * half;
    arc->optimalHalfLength = half;
  }
  return corner;
}

void SwitchHoldSpline::GenerateSplineMesh(RhythmGameSpline& path, const Corners& corners) const {
  path.Clear();
  if (corners.size() < 2) return;
  auto isStraightAhead = [](Vec2 way) { return way == Vec2{0, 1}; };
  auto onPath = [](const Corner& corner) {
    return RhythmGameSplinePoint{
        .time = corner.SplineTime,
        .pos = corner.SplinePosition,
        .tang = corner.SplineTangentAfter,
        .splineTang = corner.SplineTangentAfter};
  };
  float tileWidth = TileWidth();
  RhythmGameSplinePoint join = onPath(corners[0]);
  for (std::size_t i = 0; i + 1 < corners.size(); ++i) {
    const Corner& next = corners[i + 1];
    bool isLast = i + 2 == corners.size();
    bool isStraight = i + 3 == corners.size() && isStraightAhead(corners[i].SplineTangentBefore) &&
                      isStraightAhead(next.SplineTangentBefore);
    if (isLast || isStraight) {
      path.AddSection({join, onPath(next)});
    } else {
      RhythmGameSplinePoint from = next.CalculateCurvePoint(0, 0, tileWidth, 0),
                            to = next.CalculateCurvePoint(0, 0, tileWidth, 1);
      Vec2 center = GetLineIntersection(from.pos, next.CurveCorrectedPerpBefore, to.pos, next.CurveCorrectedPerpAfter);
      float radius = (to.pos - center).Length();
      float length =
          radius == 0
              ? 0
              : radius * std::acos(std::clamp(
                             Dot((to.pos - center) * (1 / radius), (from.pos - center) * (1 / radius)), -1.0f, 1.0f));
      RhythmGameSplineSection curve(
          next, ConvertDistanceToTime(from.pos.y), ConvertDistanceToTime(to.pos.y), length, tileWidth);
      path.AddSection({join, curve.CalculatePoint(0)});
      path.AddSection(curve);
    }
    join = path.Sections().back().CalculatePoint(1);
  }
}

// ---- Active path

void SwitchHoldSpline::GenerateActiveSpline(double touchSplineTime) {
  GenerateInteractionPointsForTime(touchSplineTime);
  if (interactionPoints.empty()) return;
  std::size_t count = std::min<std::size_t>(interactionPoints.size(), kRecomputedPoints);
  GenerateSplineInteractionPoints(count, activePoints);
  MergeReferencePointsOver(interactionPoints[count - 1].SplineTime);
  GenerateSplineMesh(spline, activePoints);
}

void SwitchHoldSpline::MergeReferencePointsOver(double splineTime) {
  if (referencePoints.empty() || !InteractionUtils::TimeIsAheadOrTheSame(referencePoints.back().SplineTime, splineTime))
    return;
  // The last point was calculated without its successor, so the one from the reference path is used.
  if (!activePoints.empty() &&
      InteractionUtils::TimesAreApproximatelyTheSame(activePoints.back().SplineTime, splineTime))
    activePoints.pop_back();
  for (const Corner& corner : referencePoints)
    if (InteractionUtils::TimeIsAheadOrTheSame(corner.SplineTime, splineTime)) activePoints.push_back(corner);
}

}  // namespace lumaro
