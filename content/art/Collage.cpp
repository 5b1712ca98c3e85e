#include "art/Collage.h"

#include <numbers>

#include "art/Papers.h"
#include "engine/render/ImageFile.h"

namespace lumaro {

static float Across(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

static float DistanceToLine(Vec2 point, Vec2 from, Vec2 to) {
  const Vec2 way = to - from, offset = point - from;
  const float share = std::clamp((offset.x * way.x + offset.y * way.y) / (way.x * way.x + way.y * way.y), 0.0f, 1.0f);
  return (offset - way * share).Length();
}

static std::pair<Vec2, Vec2> BoundsOf(const std::vector<Vec2>& points, float margin) {
  Vec2 low = points[0], high = points[0];
  for (Vec2 point : points) {
    low = {std::min(low.x, point.x), std::min(low.y, point.y)};
    high = {std::max(high.x, point.x), std::max(high.y, point.y)};
  }
  return {low - Vec2{margin, margin}, high + Vec2{margin, margin}};
}

Collage& Collage::In(Color newPaper) {
  paper = newPaper;
  return *this;
}

Collage& Collage::At(Vec2 newOrigin) {
  origin = newOrigin;
  return *this;
}

Collage& Collage::Mirrored(bool twice) {
  mirrored = twice;
  return *this;
}

Collage& Collage::Oval(Vec2 middle, Vec2 radii, float degrees) {
  const float turn = degrees * std::numbers::pi_v<float> / 180, cosine = std::cos(turn), sine = std::sin(turn);
  const auto [low, high] = BoundsOf({middle}, std::max(radii.x, radii.y));
  Paste(low, high, [=](Vec2 point) {
    const Vec2 offset = point - middle;
    const Vec2 round{(offset.x * cosine + offset.y * sine) / radii.x, (offset.y * cosine - offset.x * sine) / radii.y};
    const float length = round.Length();
    return length < 0.01f ? -1 : length * (length - 1) / Vec2{round.x / radii.x, round.y / radii.y}.Length();
  });
  return *this;
}

Collage& Collage::Triangle(Vec2 a, Vec2 b, Vec2 c) {
  const auto [low, high] = BoundsOf({a, b, c}, 0);
  Paste(low, high, [=](Vec2 point) {
    const bool side = Across(b - a, point - a) > 0;
    const bool inside = side == (Across(c - b, point - b) > 0) && side == (Across(a - c, point - c) > 0);
    const float edge =
        std::min({DistanceToLine(point, a, b), DistanceToLine(point, b, c), DistanceToLine(point, c, a)});
    return inside ? -edge : edge;
  });
  return *this;
}

Collage& Collage::Stroke(const std::vector<Vec2>& points, float thickness) {
  const auto [low, high] = BoundsOf(points, thickness);
  Paste(low, high, [&](Vec2 point) {
    float nearest = DistanceToLine(point, points[0], points[1]);
    for (std::size_t i = 2; i < points.size(); ++i)
      nearest = std::min(nearest, DistanceToLine(point, points[i - 1], points[i]));
    return nearest - thickness / 2;
  });
  return *this;
}

Collage& Collage::Bow(Vec2 from, Vec2 to, float sag, float thickness) {
  constexpr int kSteps = 8;
  std::vector<Vec2> points;
  for (int i = 0; i <= kSteps; ++i) {
    const float share = static_cast<float>(i) / kSteps;
    points.push_back(from + (to - from) * share + Vec2{0, 4 * sag * share * (1 - share)});
  }
  return Stroke(points, thickness);
}

void Collage::Paste(Vec2 low, Vec2 high, const std::function<float(Vec2)>& distance) {
  auto pixelOf = [this](float place, int count) { return std::clamp(static_cast<int>(place * unit), 0, count - 1); };
  if (mirrored) std::tie(low.x, high.x) = std::pair(std::min(low.x, 1 - high.x), std::max(high.x, 1 - low.x));
  for (int y = pixelOf(low.y + origin.y - 1 / unit, height); y <= pixelOf(high.y + origin.y + 1 / unit, height); ++y) {
    for (int x = pixelOf(low.x + origin.x - 1 / unit, width); x <= pixelOf(high.x + origin.x + 1 / unit, width); ++x) {
      const Vec2 point = Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f} * (1 / unit) - origin;
      const float away = mirrored ? std::min(distance(point), distance({1 - point.x, point.y})) : distance(point);
      const float covered = std::clamp(0.5f - away * unit, 0.0f, 1.0f);
      if (covered == 0) continue;
      std::optional<Color>& pixel = pixels[(height - 1 - y) * width + x];
      pixel = Mixed(pixel.value_or(Color{paper.r, paper.g, paper.b, 0}), paper, covered);
    }
  }
}

std::vector<std::uint8_t> Collage::Png() const {
  std::vector<std::uint32_t> packed;
  for (const std::optional<Color>& pixel : pixels) packed.push_back(pixel ? Packed(*pixel) : 0);
  return EncodePng(packed, width, height);
}

}  // namespace lumaro
