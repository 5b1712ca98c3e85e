#pragma once
#include "art/Papers.h"
#include "core/math/Vec.h"

namespace lumaro {

// Returns the distance of a point from a figure, negative inside. The picture is one unit wide, and y points down.
using Figure = std::function<float(Vec2)>;

Figure Rounded(Vec2 middle, Vec2 size, float radius, float turn = 0);
Figure Flower(Vec2 middle, float radius, float petals = 0, float depth = 0);  // without petals: a disc
Figure Oval(Vec2 middle, Vec2 radii);
Figure Convex(std::vector<Vec2> corners);  // the corners must run clockwise
// A star of straight rays. `inner` is the radius between two rays.
Figure Rays(Vec2 middle, int count, float radius, float inner, float turn = 0);
Figure Joined(std::vector<Figure> figures);
Figure Shared(Figure a, Figure b);  // where both are
Figure Without(Figure whole, Figure hole, float gap = 0);
Figure Grown(Figure figure, float by);
Figure Moved(Figure figure, Vec2 by);

Color Shaded(Color color, float light);
Color ColorOf(std::uint32_t pixel);  // red in the lowest byte; opaque

// A picture of sheets of paper. Each one covers the ones before.
class Sheets {
 public:
  // `ground` is the colour of transparent pixels. It shows at soft edges when the picture is scaled.
  Sheets(int width, int height, Color ground = {0, 0, 0, 0})
      : width(width), height(height), pixels(static_cast<std::size_t>(width) * height, ground) {}

  void Lay(const Figure& figure, const std::function<Color(Vec2)>& colorAt, float softness = 0);
  void Lay(const Figure& figure, Color color, float softness = 0);
  void Lay(const Figure& figure, Color top, Color bottom, float from, float to);
  void LayShadow(const Figure& figure, float drop, float strength);
  // Covers everything with a picture of the same size: red in the lowest byte, rows from the bottom.
  void LayPicture(std::span<const std::uint32_t> picture);

  float Pixel() const { return 1 / static_cast<float>(width); }
  std::vector<std::uint32_t> Pixels() const;  // red in the lowest byte, rows from the bottom

 private:
  static void Cover(Color& below, Color above, float covered);

  int width, height;
  std::vector<Color> pixels;
};

}  // namespace lumaro
