/*
 * Describes flat shapes as closed pieces made of straight lines, and measures how much of a square
 * they cover. Move starts a piece, and Line, Curve and Arc extend the latest one, so Move must
 * come first. Holds and CoverageOfRow both work from the crossings of the outline with a
 * horizontal line, and add up their directions to tell inside from outside.
 */
#include "art/Outline.h"

namespace lumaro {

Outline& Outline::Move(float x, float y) {
  pieces.push_back({{x, y}});
  return *this;
}

Outline& Outline::Line(float x, float y) {
  pieces.back().push_back({x, y});
  return *this;
}

// Bends towards the middle point without reaching it: from (0, 0) over (1, 2) to (2, 0), the curve
// passes (1, 1) halfway. The loop starts at 1 because the piece already contains the start.
Outline& Outline::Curve(float bendX, float bendY, float x, float y) {
  constexpr int kSteps = 12;
  Vec2 from = pieces.back().back(), bend{bendX, bendY}, to{x, y};
  for (int i = 1; i <= kSteps; ++i) {
    float t = static_cast<float>(i) / kSteps;
    pieces.back().push_back(from * ((1 - t) * (1 - t)) + bend * (2 * t * (1 - t)) + to * (t * t));
  }
  return *this;
}

// Angles are in radians. The first point is added too, so a straight line joins the arc to the
// point before it.
Outline& Outline::Arc(float x, float y, float radius, float from, float to) {
  constexpr int kSteps = 32;
  for (int i = 0; i <= kSteps; ++i) {
    float angle = from + (to - from) * static_cast<float>(i) / kSteps;
    Line(x + std::cos(angle) * radius, y + std::sin(angle) * radius);
  }
  return *this;
}

Outline& Outline::Box(float x, float y, float width, float height) {
  return Move(x, y).Line(x + width, y).Line(x + width, y + height).Line(x, y + height);
}

std::vector<Outline::Crossing> Outline::CrossingsAt(float y) const {
  std::vector<Crossing> crossings;
  for (const std::vector<Vec2>& piece : pieces)
    for (std::size_t i = 0; i < piece.size(); ++i) {
      // The modulo joins the last point to the first, so pieces need no closing line.
      Vec2 a = piece[i], b = piece[(i + 1) % piece.size()];
      // A point exactly at y counts as below it, so a line passing through a corner is counted
      // once. Level sides are skipped, which also prevents a division by zero below.
      if ((a.y <= y) == (b.y <= y)) continue;
      crossings.push_back({a.x + (y - a.y) / (b.y - a.y) * (b.x - a.x), a.y < b.y ? 1 : -1});
    }
  return crossings;
}

// Overlapping pieces are filled, because this uses the winding number.
bool Outline::Holds(Vec2 point) const {
  // A piece inside another one makes a hole if it runs the other way round, as 1 - 1 = 0.
  int turns = 0;
  for (const Crossing& crossing : CrossingsAt(point.y))
    if (crossing.x > point.x) turns += crossing.turn;
  return turns != 0;
}

static constexpr int kSide = 4;  // number of test points in each direction of a square

std::vector<float> Outline::CoverageOfRow(Vec2 firstMiddle, float size, int count) const {
  constexpr float kShare = 1.0f / (kSide * kSide);
  std::vector<float> coverage(static_cast<std::size_t>(count));
  const float left = firstMiddle.x - size / 2, step = size / kSide;
  for (int line = 0; line < kSide; ++line) {
    // The four lines lie at -0.375, -0.125, 0.125 and 0.375 of the size from the middle.
    const float y = firstMiddle.y + ((static_cast<float>(line) + 0.5f) / kSide - 0.5f) * size;
    std::vector<Crossing> crossings = CrossingsAt(y);
    // `next` only moves forward, so the crossings must be in order from left to right.
    std::ranges::sort(crossings, {}, &Crossing::x);
    int turns = 0;
    auto next = crossings.begin();
    for (int point = 0; point < count * kSide; ++point) {
      const float x = left + (static_cast<float>(point) + 0.5f) * step;
      for (; next != crossings.end() && next->x <= x; ++next) turns += next->turn;
      // With 4 points per square, points 4 to 7 belong to square 1. Each adds 1/16, so a full
      // square reaches 1.
      if (turns != 0) coverage[static_cast<std::size_t>(point / kSide)] += kShare;
    }
  }
  return coverage;
}

float Outline::Coverage(Vec2 middle, float size) const { return CoverageOfRow(middle, size, 1).front(); }

// Without points this returns 1e9 and High returns -1e9, so the low corner is then above the high
// one.
Vec2 Outline::Low() const {
  Vec2 low{1e9f, 1e9f};
  for (const std::vector<Vec2>& piece : pieces)
    for (Vec2 point : piece) low = {std::min(low.x, point.x), std::min(low.y, point.y)};
  return low;
}

Vec2 Outline::High() const {
  Vec2 high{-1e9f, -1e9f};
  for (const std::vector<Vec2>& piece : pieces)
    for (Vec2 point : piece) high = {std::max(high.x, point.x), std::max(high.y, point.y)};
  return high;
}

}  // namespace lumaro
