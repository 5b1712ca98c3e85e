#pragma once
#include "core/math/Rect.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"

namespace engine {

// Builds the meshes for all types of Image. Quads start at the bottom left and run clockwise.
struct ImageMesh {
  MeshBuilder& mesh;
  Color color;

  void Quad(core::Rect place, core::Rect uv);
  // Borders are in units. If they are larger than the rectangle, they shrink.
  void Sliced(core::Rect place, core::Rect outerUv, core::Rect innerUv, SpriteBorder border, bool center);
  void Tiled(core::Rect place, core::Rect uv, Vec2 tile);
  void Filled(core::Rect place, core::Rect uv, FillMethod method, int origin, bool clockwise, float amount);
};

}  // namespace engine
