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

Outline& Outline::Curve(float bendX, float bendY, float x, float y) {
  constexpr int kSteps = 12;
  Vec2 from = pieces.back().back(), bend{bendX, bendY}, to{x, y};
  for (int i = 1; i <= kSteps; ++i) {
    float t = static_cast<float>(i) / kSteps;
    pieces.back().push_back(from * ((1 - t) * (1 - t)) + bend * (2 * t * (1 - t)) + to * (t * t));
  }
  return *this;
}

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

// Overlapping pieces stay filled, because the winding number decides.
bool Outline::Holds(Vec2 point) const {
  int turns = 0;
  for (const std::vector<Vec2>& piece : pieces)
    for (std::size_t i = 0; i < piece.size(); ++i) {
      Vec2 a = piece[i], b = piece[(i + 1) % piece.size()];
      if ((a.y <= point.y) == (b.y <= point.y)) continue;
      float crossing = a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x);
      if (crossing > point.x) turns += a.y < b.y ? 1 : -1;
    }
  return turns != 0;
}

float Outline::Coverage(Vec2 middle, float size) const {
  constexpr int kSide = 4;
  int inside = 0;
  for (int i = 0; i < kSide * kSide; ++i) {
    Vec2 offset{
        (static_cast<float>(i % kSide) + 0.5f) / kSide - 0.5f, (static_cast<float>(i / kSide) + 0.5f) / kSide - 0.5f};
    if (Holds(middle + offset * size)) ++inside;
  }
  return static_cast<float>(inside) / (kSide * kSide);
}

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
