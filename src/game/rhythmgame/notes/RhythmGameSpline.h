#pragma once
#include <variant>

#include "core/math/Vec.h"

namespace lumaro {

// A point on a note's path. x is the distance from the centre of the note's first lane, and y is the distance along the
// track from the note's perfect start. Both are in world units. Path time is in seconds since that start.
struct RhythmGameSplinePoint {
  double time = 0;
  Vec2 pos;
  Vec2 tang;                  // the direction of the path; the tile's edges are perpendicular to it
  Vec2 splineTang;            // the direction of the centre line, interpolated within curves
  float widthMultiplier = 1;  // a factor for the tile's width; 1 on straight parts
};

// A corner of the path with two arcs. "Inner" is the edge of the tile on the inner side of the turn, "Outer" the edge
// on the other side.
struct SwitchHoldSplinePoint {
  struct Arc {
    Vec2 optimalStart, optimalEnd;  // the curve if nothing limits it
    float optimalHalfLength = 0;    // by how much each end can be shortened
    Vec2 center;
    float radius = 0;
  };
  double SplineTime = 0;
  Vec2 SplinePosition;
  Vec2 SplineTangentBefore{0, 1}, SplineTangentAfter{0, 1};
  bool CurvesAwayFromPerp = false;                         // true: turns towards lower x
  Vec2 CurveCorrectedPerpBefore, CurveCorrectedPerpAfter;  // normals to the outer side of the turn
  Arc Inner, Outer;

  RhythmGameSplinePoint CalculateCurvePoint(double startTime, double endTime, float defaultTileWidth, float lerp) const;
};

// A straight or curved section of a path.
class RhythmGameSplineSection final {
 public:
  RhythmGameSplineSection(const RhythmGameSplinePoint& start, const RhythmGameSplinePoint& end);
  RhythmGameSplineSection(const SwitchHoldSplinePoint& corner, double startTime, double endTime, float length,
                          float defaultTileWidth)
      : shape(Curve{corner, defaultTileWidth}), startTime(startTime), endTime(endTime), length(length) {}

  double StartTime() const { return startTime; }
  double EndTime() const { return endTime; }
  float Length() const { return length; }  // along the centre line, in world units
  bool IsCurve() const { return std::holds_alternative<Curve>(shape); }
  RhythmGameSplinePoint CalculatePoint(float lerp) const;  // lerp is from 0 to 1

 private:
  struct Line {
    RhythmGameSplinePoint start, end;
  };
  struct Curve {
    SwitchHoldSplinePoint corner;
    float defaultTileWidth;
  };
  std::variant<Line, Curve> shape;
  double startTime, endTime;
  float length;
};

struct RhythmGameSplinePosition {
  RhythmGameSplinePoint Point;
  int SectionIndex = 0;
  float Lerp = 0;  // the position within the section, 0 to 1
};

// A path of connected sections. Its list is reused for each new shape, so that following a finger allocates no memory.
class RhythmGameSpline final {
 public:
  using Position = std::optional<RhythmGameSplinePosition>;  // nullopt: the path is empty

  const std::vector<RhythmGameSplineSection>& Sections() const { return sections; }
  bool IsValid() const { return !sections.empty(); }
  double StartTime() const { return IsValid() ? sections.front().StartTime() : 0; }
  double EndTime() const { return IsValid() ? sections.back().EndTime() : 0; }
  void Clear() { sections.clear(); }
  void AddSection(const RhythmGameSplineSection& section) { sections.push_back(section); }

  Position CreateFirstPosition() const { return At(0, 0); }
  Position CreateLastPosition() const { return At(static_cast<int>(sections.size()) - 1, 1); }
  Position CreatePositionAtTime(double splineTime) const;  // a time outside the path returns the nearest end
  // A positive distance moves towards later times.
  Position MoveUpOrDownSplineByDistance(const RhythmGameSplinePosition& position, float distance) const;

 private:
  Position At(int section, float lerp) const;
  std::vector<RhythmGameSplineSection> sections;
};

}  // namespace lumaro
