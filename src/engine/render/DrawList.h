#pragma once
#include "core/geometry/Matrix.h"
#include "core/geometry/Rect.h"
#include "engine/render/ValueSet.h"

namespace engine {

// A mesh to be drawn once. Whoever hands it over keeps mesh, material and block until the picture is drawn.
struct DrawItem {
  Mesh* mesh = nullptr;
  int subMesh = 0;
  Material* material = nullptr;          // none: drawn as UI is
  const PropertyBlock* block = nullptr;  // over the material's values; may be none
  Texture* texture = nullptr;            // over everybody's "_MainTex"; may be none
  Matrix placement;                      // of the mesh in the world

  std::optional<Rect> clip;  // seen only inside; in the mesh's own units, so it moves and turns with the placement

  // Masks: what a Begin has covered at one depth lets through what is drawn one deeper, until the same mesh comes as an
  // End.
  enum class Masking : std::uint8_t { None, Begin, End };
  Masking masking = Masking::None;
  std::uint8_t maskDepth = 0;
  bool visible = true;  // false: only its mask counts

  // The order of drawing: by queue; above 2500 from far to near; then as made; then by part.
  static constexpr int kQueueOfMaterial = -1, kTransparentQueue = 3000;
  int queue = kQueueOfMaterial;
  float distance = 0;
  int owner = 0;  // instance id
  int part = 0;   // of the same owner
};

// All that one camera sees, or all that lies over the finished picture.
//   DrawList::Collecting().Add(this, &Gui::AddBatches);         void Gui::AddBatches(DrawList& list) { ...
//   list.Add(item); }
// Those who draw without being a Renderer, as canvases do, are asked whenever a camera looks, which may happen in the
// middle of a frame, and once a frame without a camera.
class DrawList {
 public:
  static Signal<DrawList&>& Collecting();

  const Camera* Viewer() const { return viewer; }  // none: over the picture, one unit is one pixel from the bottom left
  void Add(const DrawItem& item);

  void Begin(const Camera* newViewer);  // forgets the last picture, keeps its memory
  void Sort();
  template <class Visit> void InOrder(Visit visit) const {
    for (const Place& place : places) visit(items[place.item]);
  }
  std::size_t Size() const { return items.size(); }

 private:
  struct Place {
    std::uint64_t depth;  // queue, then distance
    std::uint64_t order;  // owner, then part
    std::uint32_t item;
  };
  const Camera* viewer = nullptr;
  std::vector<DrawItem> items;
  std::vector<Place> places;
};

}  // namespace engine
