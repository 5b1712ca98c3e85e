#pragma once
#include "core/math/Color.h"
#include "core/math/Vec.h"

namespace lumaro {

// Builds a picture from simple pieces of paper. Later pieces cover earlier ones. Positions and lengths are in units,
// from the top left; the constructor sets the pixels per unit.
class Collage {
 public:
  Collage(int width, int height, float pixelsPerUnit)
      : width(width), height(height), unit(pixelsPerUnit), pixels(width * height) {}

  Collage& In(Color paper);       // sets the colour of the following pieces
  Collage& At(Vec2 origin);       // sets the origin for the following positions
  Collage& Mirrored(bool twice);  // adds a mirrored copy of each following piece; the mirror is at half a unit
  Collage& Oval(Vec2 middle, Vec2 radii, float degrees = 0);
  Collage& Disc(Vec2 middle, float radius) { return Oval(middle, {radius, radius}); }
  Collage& Triangle(Vec2 a, Vec2 b, Vec2 c);
  Collage& Stroke(const std::vector<Vec2>& points, float thickness);  // with round ends
  // A curve whose middle is `sag` lower than its ends.
  Collage& Bow(Vec2 from, Vec2 to, float sag, float thickness);

  std::vector<std::uint8_t> Png() const;

 private:
  // `distance` is negative inside the piece.
  void Paste(Vec2 low, Vec2 high, const std::function<float(Vec2)>& distance);

  const int width, height;
  const float unit;
  std::vector<std::optional<Color>> pixels;
  Color paper;
  Vec2 origin;
  bool mirrored = false;
};

}  // namespace lumaro
