/*
 * Calculates points on the path of a note, by time or by distance along it. A path is a list of
 * straight and curved sections. The searches first find the section and the position within it
 * from 0 to 1, then At lets that section calculate the point. An empty path gives nullopt
 * throughout.
 */
#include "game/rhythmgame/notes/RhythmGameSpline.h"

#include "core/math/Interpclamp.h"

namespace lumaro {

static float Mix(float a, float b, float t) { return a + (b - a) * t; }
static Vec2 Mix(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
// Mixes in float, so the result has only the precision of a float.
static double MixTimes(double a, double b, float t) { return Mix(static_cast<float>(a), static_cast<float>(b), t); }

// Returns zero for a vector that is almost zero, such as the middle between two opposite
// directions, instead of dividing by its length.
static Vec2 DirectionOf(Vec2 v) {
  float length = v.Length();
  return length > 1e-5f ? Vec2{v.x / length, v.y / length} : Vec2();
}

RhythmGameSplinePoint SwitchHoldSplinePoint::CalculateCurvePoint(
    double startTime, double endTime, float defaultTileWidth, float lerp) const {
  float t = std::clamp(lerp, 0.0f, 1.0f);
  // Both edges use the same normal, which turns from one end of the corner to the other. The point
  // lies halfway between the two edges.
  Vec2 outwards = DirectionOf(Mix(CurveCorrectedPerpBefore, CurveCorrectedPerpAfter, t));
  Vec2 inner = Inner.center + outwards * Inner.radius, outer = Outer.center + outwards * Outer.radius;
  Vec2 across = outer - inner;
  // The sign keeps the direction pointing forwards. In a turn towards lower x the outer edge is at
  // higher x, so across is 1, 0 and gives 0, 1. In the other turn across is -1, 0 and the factor
  // -1 gives 0, 1 again.
  float width = across.Length(), sign = CurvesAwayFromPerp ? 1 : -1;
  return {.time = MixTimes(startTime, endTime, t),
          .pos = inner + across * 0.5f,
          .tang = width > 0 ? Vec2{-across.y / width, across.x / width} * sign : Vec2(),
          .splineTang = DirectionOf(Mix(SplineTangentBefore, SplineTangentAfter, t)),
          .widthMultiplier = width / defaultTileWidth};
}

RhythmGameSplineSection::RhythmGameSplineSection(const RhythmGameSplinePoint& start, const RhythmGameSplinePoint& end)
    : shape(Line{start, end}), startTime(start.time), endTime(end.time), length((end.pos - start.pos).Length()) {}

RhythmGameSplinePoint RhythmGameSplineSection::CalculatePoint(float lerp) const {
  if (const Curve* curve = std::get_if<Curve>(&shape))
    return curve->corner.CalculateCurvePoint(startTime, endTime, curve->defaultTileWidth, lerp);
  const auto& [start, end] = std::get<Line>(shape);
  float t = std::clamp(lerp, 0.0f, 1.0f);
  return {.time = MixTimes(start.time, end.time, t),
          .pos = Mix(start.pos, end.pos, t),
          .tang = DirectionOf(Mix(start.tang, end.tang, t)),
          .splineTang = DirectionOf(Mix(start.splineTang, end.splineTang, t)),
          .widthMultiplier = Mix(start.tang * start.widthMultiplier, end.tang * end.widthMultiplier, t).Length()};
}

RhythmGameSpline::Position RhythmGameSpline::At(int section, float lerp) const {
  // Must come before the index is used, because CreateLastPosition passes -1 for an empty path.
  if (!IsValid()) return {};
  return RhythmGameSplinePosition{sections[section].CalculatePoint(lerp), section, lerp};
}

// Takes the first section that ends at or after the time, so a time on a joint belongs to the
// earlier section. Times before the path are clamped to its start.
RhythmGameSpline::Position RhythmGameSpline::CreatePositionAtTime(double splineTime) const {
  for (std::size_t i = 0; i < sections.size(); ++i)
    if (splineTime <= sections[i].EndTime())
      return At(static_cast<int>(i),
                static_cast<float>(Interpclamp(0, 1, splineTime, sections[i].StartTime(), sections[i].EndTime())));
  return CreateLastPosition();
}

RhythmGameSpline::Position RhythmGameSpline::MoveUpOrDownSplineByDistance(
    const RhythmGameSplinePosition& position, float distance) const {
  int count = static_cast<int>(sections.size()), step = distance < 0 ? -1 : 1;
  // Sections may have been replaced since the position was made, so its index can be too high for
  // the current path.
  if (position.SectionIndex >= count) return {};
  float target = distance < 0 ? 0 : 1;  // the end of the section in this direction
  float wanted = std::abs(distance), covered = 0, from = position.Lerp;
  // Each further section is entered at the end opposite the target. With lengths 2 and 3, moving 2
  // from the middle of the first uses up 1 there and ends a third of the way into the second.
  for (int i = position.SectionIndex; i >= 0 && i < count; i += step, from = 1 - target) {
    float next = covered + std::abs(target - from) * sections[i].Length();
    if (wanted < next) return At(i, static_cast<float>(Interpclamp(from, target, wanted, covered, next)));
    covered = next;
  }
  return distance < 0 ? CreateFirstPosition() : CreateLastPosition();
}

}  // namespace lumaro
