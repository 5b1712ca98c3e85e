#pragma once
#include "engine/render/DrawList.h"
#include "engine/render/Mesh.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Joins the meshes of a canvas's graphics. Neighbours with the same texture and material are drawn together.
class CanvasPainter {
 public:
  void Paint(const Canvas& canvas, DrawList& list);
  void Release();  // frees the last meshes and textures; call it when the canvas is hidden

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
    struct Piece {
      const Graphic* graphic;
      Matrix place;
      float alpha;
      Vec2 spot;
      bool white;
    };
    std::vector<Piece> pieces;
    std::vector<std::uint64_t> built;
    bool builtChannels = false;
  };
  void Visit(const SceneObject& object, Surroundings around);
  void Add(const Graphic& graphic, const Surroundings& around);
  bool HidesAllBehind(const Graphic& graphic, const Surroundings& around) const;
  void AddMask(const Graphic& graphic, const Surroundings& around, DrawItem::Masking masking, bool visible);
  void Append(Batch& batch, const Graphic& graphic, const Matrix& place, float alpha) const;
  Batch& BatchFor(const Graphic& graphic, const Surroundings& around);
  Batch& NextBatch();
  static void Build(Batch& batch);
  Rect BoxOf(const Matrix& place, Vec2 low, Vec2 high) const;

  Matrix toCanvas;                              // converts world positions to canvas positions
  Rect area;                                    // the canvas's own rectangle
  std::vector<std::unique_ptr<Batch>> batches;  // used again in each frame
  std::size_t used = 0;
};

}  // namespace engine
