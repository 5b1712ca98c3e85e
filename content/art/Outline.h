#pragma once
#include "core/math/Vec.h"

namespace lumaro {

// A flat shape made of lines, curves and arcs. The caller chooses the units and directions.
class Outline {
 public:
  Outline& Move(float x, float y);  // starts a new piece
  Outline& Line(float x, float y);
  Outline& Curve(float bendX, float bendY, float x, float y);
  Outline& Arc(float x, float y, float radius, float from, float to);
  Outline& Box(float x, float y, float width, float height);
  Outline& Disc(float x, float y, float radius) { return Move(x + radius, y).Arc(x, y, radius, 0, 6.2831853f); }

  bool Holds(Vec2 point) const;
  float Coverage(Vec2 middle, float size) const;  // the share of a small square that the shape covers, from 0 to 1
  // The same for a row of squares, from left to right. This is much faster than a call for each square.
  std::vector<float> CoverageOfRow(Vec2 firstMiddle, float size, int count) const;
  Vec2 Low() const;
  Vec2 High() const;

 private:
  struct Crossing {
    float x = 0;
    int turn = 0;  // 1: the edge runs upwards at this point; -1: downwards
  };
  std::vector<Crossing> CrossingsAt(float y) const;
  std::vector<std::vector<Vec2>> pieces;
};

}  // namespace lumaro
