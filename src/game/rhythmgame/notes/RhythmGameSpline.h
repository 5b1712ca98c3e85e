#pragma once
#include <variant>

#include "core/geometry/Vec.h"

namespace lumaro {

// A note's path on the track, in the note's own space: x goes across the track from the middle of the note's first
// lane, y along it from the note's perfect start, both in world units. Path time counts seconds from that start.
struct RhythmGameSplinePoint {
  double time = 0;
  Vec2 pos;
  Vec2 tang;                  // along the path, square to the tile's cross-section
  Vec2 splineTang;            // along the middle line, turning evenly from one straight piece to the next
  float widthMultiplier = 1;  // of the tile; 1 where the path is straight
};

// A corner of the path, and the two arcs that round it: the inner edge of the tile on the side to which the path turns,
// the outer one on the other.
struct SwitchHoldSplinePoint {
  struct Arc {
    Vec2 optimalStart, optimalEnd;  // of the curve, while nothing limits it
    float optimalHalfLength = 0;    // so much may each end be shortened
    Vec2 center;
    float radius = 0;
  };
  double SplineTime = 0;
  Vec2 SplinePosition;
  Vec2 SplineTangentBefore{0, 1}, SplineTangentAfter{0, 1};
  bool CurvesAwayFromPerp = false;                         // turns towards lower x
  Vec2 CurveCorrectedPerpBefore, CurveCorrectedPerpAfter;  // normals that point to the outside of the turn
  Arc Inner, Outer;

  RhythmGameSplinePoint CalculateCurvePoint(double startTime, double endTime, float defaultTileWidth, float lerp) const;
};

// A straight or curved piece of a path.
class RhythmGameSplineSection final {
 public:
  RhythmGameSplineSection(const RhythmGameSplinePoint& start, const RhythmGameSplinePoint& end);
  RhythmGameSplineSection(const SwitchHoldSplinePoint& corner, double startTime, double endTime, float length,
                          float defaultTileWidth)
      : shape(Curve{corner, defaultTileWidth}), startTime(startTime), endTime(endTime), length(length) {}

  double StartTime() const { return startTime; }
  double EndTime() const { return endTime; }
  float Length() const { return length; }  // world units, along its middle
  bool IsCurve() const { return std::holds_alternative<Curve>(shape); }
  RhythmGameSplinePoint CalculatePoint(float lerp) const;  // 0 to 1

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
  float Lerp = 0;  // within the section
};

// Pieces that meet end to end. Its list is used again for every new shape: a path that follows a finger allocates
// nothing.
class RhythmGameSpline final {
 public:
  using Position = std::optional<RhythmGameSplinePosition>;  // none: the path is empty

  const std::vector<RhythmGameSplineSection>& Sections() const { return sections; }
  bool IsValid() const { return !sections.empty(); }
  double StartTime() const { return IsValid() ? sections.front().StartTime() : 0; }
  double EndTime() const { return IsValid() ? sections.back().EndTime() : 0; }
  void Clear() { sections.clear(); }
  void AddSection(const RhythmGameSplineSection& section) { sections.push_back(section); }

  Position CreateFirstPosition() const { return At(0, 0); }
  Position CreateLastPosition() const { return At(static_cast<int>(sections.size()) - 1, 1); }
  Position CreatePositionAtTime(double splineTime) const;  // beyond an end: that end
  // positive: to later times
  Position MoveUpOrDownSplineByDistance(const RhythmGameSplinePosition& position, float distance) const;

 private:
  Position At(int section, float lerp) const;
  std::vector<RhythmGameSplineSection> sections;
};

}  // namespace lumaro
