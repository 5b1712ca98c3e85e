#pragma once
// Most shapes are grids whose vertices are moved or coloured. This file contains the functions for them.
#include <numbers>

#include "engine/render/MeshBuilder.h"
#include "engine/render/Sprite.h"
#include "engine/tween/Along.h"

namespace lumaro {

struct GridLine {
  float at;     // the position of the line: an angle, a radius or a coordinate
  float share;  // the position in the picture, 0 to 1
};

// The lines of a grid in one direction. The two ends ("caps") are not stretched. If both do not fit, they are shortened
// so that they touch.
struct Stretch {
  float from, to;
  float startCap = 0, endCap = 0;      // the lengths of the ends
  float startShare = 0, endShare = 0;  // the parts of the picture for the ends
  std::vector<GridLine> Lines(int middlePieces = 1, int capPieces = 1) const;
  void WriteLines(std::vector<GridLine>& lines, int middlePieces = 1, int capPieces = 1) const;  // replaces `lines`
};

struct GridPoint {
  Vec2 position;
  Color color;
  Vec2 uv;
};

// Adds a grid of rectangles. pointAt(column, row) returns the vertex for the crossing of two lines.
template <class PointAt>
void AddGrid(MeshBuilder& mesh, std::span<const GridLine> columns, std::span<const GridLine> rows, PointAt pointAt) {
  const int height = static_cast<int>(rows.size());
  for (std::size_t column = 0; column < columns.size(); ++column) {
    for (int row = 0; row < height; ++row) {
      const GridPoint point = pointAt(columns[column], rows[row]);
      const int added = mesh.AddVertex(point.position, point.color, point.uv);
      if (column == 0 || row == 0) continue;
      mesh.AddTriangle(added - height - 1, added - height, added);
      mesh.AddTriangle(added, added - 1, added - height - 1);
    }
  }
}

// Rect: the picture does not follow the bent shape
enum class UVSets { Normal, Rotate90, Rotate180, Rotate270, FlipX, FlipY, Rect };

// The texture coordinates of a sprite that is rotated or flipped.
struct TurnedPicture {
  TurnedPicture(const Sprite* sprite, UVSets turn, bool sliced);
  Vec2 Uv(Vec2 share) const;
  Stretch Across(float from, float to) const;  // uses the sprite's borders as caps; one pixel is one unit
  Stretch Upwards(float from, float to) const;

 private:
  UVSets turn;
  Rect outer{0, 0, 1, 1};
  Vec2 pixels{1, 1};
  SpriteBorder border;
};

inline constexpr float kDegree = std::numbers::pi_v<float> / 180;
inline Vec2 Heading(float radians) { return {std::cos(radians), std::sin(radians)}; }
inline Vec2 Rotated(Vec2 v, float radians) { return Heading(radians) * v.x + Heading(radians + 90 * kDegree) * v.y; }
inline Color Tinted(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
inline Vec2 PointIn(Rect rect, Vec2 share) { return rect.Min() + rect.Size() * share; }
Vec2 ShareIn(Rect rect, Vec2 point);  // 0 to 1; 0 in a direction without extent
Rect BoundsOf(const MeshBuilder& mesh);
void CropQuads(MeshBuilder& mesh, Rect window);  // for the mesh of a normal image; does not change its scale

template <class T>
T BetweenCorners(T topLeft, T topRight, T bottomLeft, T bottomRight, Vec2 share) {
  return Along(Along(bottomLeft, bottomRight, share.x), Along(topLeft, topRight, share.x), share.y);
}

}  // namespace lumaro
