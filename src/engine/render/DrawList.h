#pragma once
#include "core/math/Matrix.h"
#include "core/math/Rect.h"
#include "engine/render/ValueSet.h"

namespace engine {

// A mesh to draw once. The caller keeps mesh, material and block alive until the picture is drawn.
struct DrawItem {
  Mesh* mesh = nullptr;
  int subMesh = 0;
  Material* material = nullptr;          // null: drawn like UI
  const PropertyBlock* block = nullptr;  // overrides values of the material; may be null
  Texture* texture = nullptr;            // overrides "_MainTex" of both; may be null
  Matrix placement;                      // the mesh's position in the world

  // Only this part is visible; in the mesh's own units, so it moves and rotates with the mesh.
  std::optional<Rect> clip;

  // A Begin mesh covers an area. Items with a mask depth one higher are only visible inside that area, until the same
  // mesh is added as an End.
  enum class Masking : std::uint8_t { None, Begin, End };
  Masking masking = Masking::None;
  std::uint8_t maskDepth = 0;
  bool visible = true;  // false: only its mask has an effect

  // The drawing order: by queue; above 2500 from far to near; then by owner, which is the order of creation; then by
  // part.
  static constexpr int kQueueOfMaterial = -1, kTransparentQueue = 3000;
  int queue = kQueueOfMaterial;
  float distance = 0;
  int owner = 0;  // instance id
  int part = 0;   // orders the items of one owner
};

// All items that one camera sees, or all items that cover the finished picture.
//   DrawList::Collecting().Add(this, &Gui::AddBatches);
//   void Gui::AddBatches(DrawList& list) { ... list.Add(item); }
// Classes that draw without a Renderer, such as canvases, listen to Collecting. It is dispatched whenever a camera
// draws, which may happen in the middle of a frame, and once more in each frame without a camera.
class DrawList {
 public:
  static Signal<DrawList&>& Collecting();

  // null: the items cover the picture, and one unit is one pixel from the bottom left.
  const Camera* Viewer() const { return viewer; }
  void Add(const DrawItem& item);

  void Begin(const Camera* newViewer);  // removes the old items and keeps the memory
  void Sort();
  template <class Visit> void InOrder(Visit visit) const {
    for (const Place& place : places) visit(items[place.item]);
  }
  std::size_t Size() const { return items.size(); }

 private:
  struct Place {
    std::uint64_t depth;  // queue and distance
    std::uint64_t order;  // owner and part
    std::uint32_t item;
  };
  const Camera* viewer = nullptr;
  std::vector<DrawItem> items;
  std::vector<Place> places;
};

}  // namespace engine
