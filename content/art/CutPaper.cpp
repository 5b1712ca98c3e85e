#include "art/CutPaper.h"

#include <numbers>

namespace lumaro {

Figure Rounded(Vec2 middle, Vec2 size, float radius, float turn) {
  return [=, sine = std::sin(turn), cosine = std::cos(turn)](Vec2 at) {
    const Vec2 from = at - middle;
    const Vec2 over{std::abs(from.x * cosine + from.y * sine) - size.x / 2 + radius,
                    std::abs(from.y * cosine - from.x * sine) - size.y / 2 + radius};
    return Vec2{std::max(over.x, 0.0f), std::max(over.y, 0.0f)}.Length() + std::min(std::max(over.x, over.y), 0.0f) -
           radius;
  };
}

Figure Flower(Vec2 middle, float radius, float petals, float depth) {
  return [=](Vec2 at) {
    const Vec2 from = at - middle;
    if (petals == 0) return from.Length() - radius;
    return from.Length() - radius * (1 + depth * std::cos(petals * std::atan2(from.x, -from.y)));
  };
}

Figure Oval(Vec2 middle, Vec2 radii) {
  return [=](Vec2 at) {
    const Vec2 round{(at.x - middle.x) / radii.x, (at.y - middle.y) / radii.y};
    return (round.Length() - 1) * std::min(radii.x, radii.y);
  };
}

Figure Convex(std::vector<Vec2> corners) {
  return [corners = std::move(corners)](Vec2 at) {
    float farthest = -1;
    for (std::size_t i = 0; i < corners.size(); ++i) {
      const Vec2 edge = corners[(i + 1) % corners.size()] - corners[i], from = at - corners[i];
      farthest = std::max(farthest, (from.x * edge.y - from.y * edge.x) / edge.Length());
    }
    return farthest;
  };
}

Figure Rays(Vec2 middle, int count, float radius, float inner, float turn) {
  const float half = std::numbers::pi_v<float> / static_cast<float>(count);
  const Vec2 tip{radius, 0}, notch{inner * std::cos(half), inner * std::sin(half)};
  const Vec2 edge = notch - tip;
  return [=, length = edge.Length()](Vec2 at) {
    const Vec2 from = at - middle;
    // Turns the point into the half of a ray that lies at the angle 0.
    const float angle = std::atan2(from.x, -from.y) - turn;
    const float folded = std::abs(angle - 2 * half * std::nearbyint(angle / (2 * half)));
    const Vec2 on = Vec2{std::cos(folded), std::sin(folded)} * from.Length() - tip;
    return (edge.x * on.y - edge.y * on.x) / -length;
  };
}

Figure Joined(std::vector<Figure> figures) {
  return [figures = std::move(figures)](Vec2 at) {
    float nearest = 1;
    for (const Figure& figure : figures) nearest = std::min(nearest, figure(at));
    return nearest;
  };
}

Figure Shared(Figure a, Figure b) {
  return [a = std::move(a), b = std::move(b)](Vec2 at) { return std::max(a(at), b(at)); };
}

Figure Without(Figure whole, Figure hole, float gap) {
  return
      [whole = std::move(whole), hole = std::move(hole), gap](Vec2 at) { return std::max(whole(at), gap - hole(at)); };
}

Figure Grown(Figure figure, float by) {
  return [figure = std::move(figure), by](Vec2 at) { return figure(at) - by; };
}

Figure Moved(Figure figure, Vec2 by) {
  return [figure = std::move(figure), by](Vec2 at) { return figure(at - by); };
}

Color Shaded(Color color, float light) { return {color.r * light, color.g * light, color.b * light, color.a}; }

Color ColorOf(std::uint32_t pixel) {
  return Rgb(static_cast<int>((pixel & 255) << 16 | (pixel & 0xff00) | (pixel >> 16 & 255)));
}

void Sheets::Lay(const Figure& figure, const std::function<Color(Vec2)>& colorAt, float softness) {
  constexpr int kBlock = 8;  // in pixels
  const float pixel = Pixel(), edge = std::max(softness, pixel);
  const auto placeOf = [pixel](float column, float row) { return Vec2{column * pixel, row * pixel}; };
  for (int top = 0; top < height; top += kBlock)
    for (int left = 0; left < width; left += kBlock) {
      // Most of a picture is far from the figure. One look at the middle of a block tells so.
      constexpr float kMiddle = kBlock / 2, kReach = kBlock * 1.5f;
      const Vec2 middle = placeOf(static_cast<float>(left) + kMiddle, static_cast<float>(top) + kMiddle);
      if (figure(middle) > edge / 2 + kReach * pixel) continue;
      for (int row = top; row < std::min(top + kBlock, height); ++row)
        for (int column = left; column < std::min(left + kBlock, width); ++column) {
          const Vec2 at = placeOf(static_cast<float>(column) + .5f, static_cast<float>(row) + .5f);
          const float covered = std::clamp(.5f - figure(at) / edge, 0.0f, 1.0f);
          if (covered > 0)
            Cover(pixels[static_cast<std::size_t>(height - 1 - row) * width + column], colorAt(at), covered);
        }
    }
}

void Sheets::Lay(const Figure& figure, Color color, float softness) {
  Lay(figure, [color](Vec2) { return color; }, softness);
}

void Sheets::Lay(const Figure& figure, Color top, Color bottom, float from, float to) {
  Lay(figure, [=](Vec2 at) { return Mixed(top, bottom, std::clamp((at.y - from) / (to - from), 0.0f, 1.0f)); });
}

void Sheets::LayShadow(const Figure& figure, float drop, float strength) {
  Lay(Moved(figure, {0, drop}), Color{0, 0, 0, strength}, 3 * drop);
}

void Sheets::LayPicture(std::span<const std::uint32_t> picture) {
  std::ranges::transform(picture, pixels.begin(), &ColorOf);
}

std::vector<std::uint32_t> Sheets::Pixels() const {
  std::vector<std::uint32_t> packed;
  packed.reserve(pixels.size());
  for (Color color : pixels) packed.push_back(Packed(color));
  return packed;
}

void Sheets::Cover(Color& below, Color above, float covered) {
  const float opacity = above.a * covered, together = opacity + below.a * (1 - opacity);
  below = Mixed(below, above, opacity / together);
  below.a = together;
}

}  // namespace lumaro
