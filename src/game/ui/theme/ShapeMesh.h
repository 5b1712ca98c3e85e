#pragma once
#include <array>
#include <span>

#include "core/geometry/Rect.h"
#include "engine/render/MeshBuilder.h"

namespace lumaro {

// Cut paper as vertices: smooth edges, gradients, shadows and glows without any picture, sharp in every size.
class ShapeMesh {
 public:
  ShapeMesh(MeshBuilder& mesh, const Graphic& on);  // edges are one pixel of its canvas wide

  // 0: left or bottom
  struct Stop {
    float at;
    Color color;
  };
  enum class Along { X, Y };
  void Fill(Rect rect, float radius, std::span<const Stop> gradient, Along along);
  void Fill(Rect rect, float radius, Color color);
  void Outline(Rect rect, float radius, float width, Color color);  // inside the rectangle's edge
  // Light or colour that runs along the upper or lower edge, inside; it thins out towards the sides.
  void UpperEdge(Rect rect, float radius, float width, Color color) { Edge(rect, radius, width, color, 1); }
  void LowerEdge(Rect rect, float radius, float width, Color color) { Edge(rect, radius, width, color, -1); }
  // A shadow or a glow. What lies further inside than its depth is hidden below the shape, and not drawn.
  void Halo(Rect rect, float radius, float softness, Color color, float depth);
  // shares of a full turn, from the top on, clockwise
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
  int StepsFor(float radius) const;                            // of each corner, so that it looks round
  static EdgePoints Loop(Rect rect, float radius, int steps);  // from the left side upwards, round to it again
  void Edge(Rect rect, float radius, float width, Color color, float up);
  void Band(std::span<const Edged> inner, std::span<const Edged> outer, float innerOffset, float outerOffset,
            Color innerColor, Color outerColor);

  MeshBuilder& mesh;
  float pixel;  // in units
};

}  // namespace lumaro
