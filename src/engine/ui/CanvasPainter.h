#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/Mesh.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Joins the meshes of a canvas's graphics. Neighbours with the same texture and material are drawn together.
class CanvasPainter {
 public:
  void Paint(const Canvas& canvas, DrawList& list);

 private:
  // The state that applies to everything below an object.
  struct Surroundings {
    float alpha = 1;
    std::optional<Rect> clip;  // in canvas units
    int maskDepth = 0;
  };
  struct Batch {
    Ref<Mesh> mesh;
    Ref<Material> material;
    Ref<Texture> texture;
    std::optional<Rect> clip;
    DrawItem::Masking masking = DrawItem::Masking::None;
    int maskDepth = 0;
    bool visible = true;
    std::vector<Vec3> positions;
    std::vector<Color> colors;
    std::vector<Vec4> uv[Mesh::kUvChannels];
    std::vector<int> triangles;
  };
  void Visit(const SceneObject& object, Surroundings around);
  void Add(const Graphic& graphic, const Surroundings& around);
  void AddMask(const Graphic& graphic, const Surroundings& around, DrawItem::Masking masking, bool visible);
  static void Append(Batch& batch, const Graphic& graphic, const Matrix& place, float alpha);
  Batch& BatchFor(const Graphic& graphic, const Surroundings& around);
  Batch& NextBatch();
  Rect BoxOf(const Matrix& place, Vec2 low, Vec2 high) const;

  Matrix toCanvas;                              // converts world positions to canvas positions
  std::vector<std::unique_ptr<Batch>> batches;  // used again in each frame
  std::size_t used = 0;
};

}  // namespace engine
