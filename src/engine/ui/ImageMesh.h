#pragma once
#include "core/geometry/Rect.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"

namespace engine {

// The ways in which a picture lies in a rectangle. Quads run from the bottom left, clockwise.
struct ImageMesh {
  MeshBuilder& mesh;
  Color color;

  void Quad(core::Rect place, core::Rect uv);
  // Borders, in units, that are larger than the rectangle shrink with it.
  void Sliced(core::Rect place, core::Rect outerUv, core::Rect innerUv, SpriteBorder border, bool center);
  void Tiled(core::Rect place, core::Rect uv, Vec2 tile);
  void Filled(core::Rect place, core::Rect uv, FillMethod method, int origin, bool clockwise, float amount);
};

}  // namespace engine
