#pragma once
#include "core/math/Rect.h"

namespace engine {

Rect Common(Rect a, Rect b);  // empty if they do not touch

// Compares a picture with the last one, before it is drawn. Most pictures of a menu differ only in a few places, or not
// at all, and drawing is by far the most work of a frame.
class PictureChanges {
 public:
  void Begin(Rect whole);                          // starts a new picture; in pixels
  void Add(std::uint64_t fingerprint, Rect area);  // a thing in the picture, in the order of drawing
  void Forget() { isKnown = false; }               // the next picture is drawn completely
  // Returns the areas to draw again: none if the pictures are equal. They do not overlap.
  const std::vector<Rect>& Find();

 private:
  static constexpr std::size_t kMostAreas = 2;  // each area costs a pass over the whole picture
  struct Thing {
    std::uint64_t fingerprint;
    Rect area;
    bool operator==(const Thing&) const = default;
  };
  void FindMoved(std::span<const Thing> before, std::span<const Thing> after);
  void AddArea(Rect area);

  Rect whole;
  bool isKnown = false;
  std::vector<Thing> last, next;
  std::vector<Rect> areas;
  std::vector<std::uint64_t> lastKinds, nextKinds;  // used by FindMoved, and kept so that a frame allocates no memory
};

}  // namespace engine
