#pragma once
#include "core/geometry/Color.h"
#include "core/geometry/Vec.h"

namespace lumaro {

// A picture pasted together from simple pieces of paper, each over the ones before. Places and lengths are in units of
// which the maker says how many pixels they have, from the top left.
class Collage {
 public:
  Collage(int width, int height, float pixelsPerUnit)
      : width(width), height(height), unit(pixelsPerUnit), pixels(width * height) {}

  Collage& In(Color paper);       // what the following pieces are cut from
  Collage& At(Vec2 origin);       // and where their places count from
  Collage& Mirrored(bool twice);  // each comes once more, as far right of half a unit as it is left of it
  Collage& Oval(Vec2 middle, Vec2 radii, float degrees = 0);
  Collage& Disc(Vec2 middle, float radius) { return Oval(middle, {radius, radius}); }
  Collage& Triangle(Vec2 a, Vec2 b, Vec2 c);
  Collage& Stroke(const std::vector<Vec2>& points, float thickness);  // with round ends
  Collage& Bow(Vec2 from, Vec2 to, float sag, float thickness);       // hangs down by `sag` in its middle

  std::vector<std::uint8_t> Png() const;

 private:
  void Paste(Vec2 low, Vec2 high, const std::function<float(Vec2)>& distance);  // negative inside

  const int width, height;
  const float unit;
  std::vector<std::optional<Color>> pixels;
  Color paper;
  Vec2 origin;
  bool mirrored = false;
};

}  // namespace lumaro
