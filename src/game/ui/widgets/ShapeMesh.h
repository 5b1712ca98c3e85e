#pragma once
#include <array>
#include <span>

#include "core/math/Rect.h"
#include "engine/render/MeshBuilder.h"

namespace lumaro {

// Adds rounded shapes with smooth edges, gradients, shadows and glows to a mesh. They need no textures and are sharp at
// any size.
class ShapeMesh {
 public:
  ShapeMesh(MeshBuilder& mesh, const Graphic& on);  // smooth edges are one pixel of the graphic's canvas wide

  // 0: left or bottom, 1: right or top
  struct Stop {
    float at;
    Color color;
  };
  enum class Along { X, Y };
  void Fill(Rect rect, float radius, std::span<const Stop> gradient, Along along);
  void Fill(Rect rect, float radius, Color color);
  void Outline(Rect rect, float radius, float width, Color color);  // inside the edge of the rectangle
  // A line along the upper or lower edge, inside the shape. It gets thinner towards the sides.
  void UpperEdge(Rect rect, float radius, float width, Color color) { Edge(rect, radius, width, color, 1); }
  void LowerEdge(Rect rect, float radius, float width, Color color) { Edge(rect, radius, width, color, -1); }
  // A shadow or a glow. It is only drawn up to "depth" units inside the rectangle, because the shape covers the rest.
  void Halo(Rect rect, float radius, float softness, Color color, float depth);
  // from and turn are shares of a full circle, clockwise from the top
  void Ring(Vec2 center, float radius, float width, Color color, float from = 0, float turn = 1);

 private:
  struct Edged {
    Vec2 place, outwards;
  };
  static constexpr int kMostSteps = 16;
  struct EdgePoints {
    std::array<Edged, 4 * (kMostSteps + 1)> points;
    std::size_t count = 0;
    void Add(Edged point) { points[count++] = point; }
    const Edged* begin() const { return points.data(); }
    const Edged* end() const { return points.data() + count; }
  };
  // The number of segments in a corner of this radius.
  int StepsFor(float radius) const;
  // The points of the edge, clockwise from the left side.
  static EdgePoints Loop(Rect rect, float radius, int steps);
  void Edge(Rect rect, float radius, float width, Color color, float up);
  void Band(std::span<const Edged> inner, std::span<const Edged> outer, float innerOffset, float outerOffset,
            Color innerColor, Color outerColor);

  MeshBuilder& mesh;
  float pixel;  // the size of a pixel in units
};

}  // namespace lumaro
