#pragma once
#include "core/geometry/Rect.h"
#include "engine/EngineClasses.h"

namespace engine {

// One picture that holds every glyph in every size in which it is seen, and a white spot for shapes without a picture:
// so most of a canvas is drawn at once. When it is full it starts afresh, larger if it may still grow, and all
// graphics ask again.
class GlyphAtlas {
 public:
  static GlyphAtlas& Current();

  struct Entry {
    Rect uv;
    Rect place;  // pixels, from the pen on the base line
  };
  const Entry& Find(const Font& font, std::uint32_t glyph, int pixelsPerEm, bool bold);
  // Other small shapes that are drawn in one ink: each family has its own negative number. Covered: 0 to 1 of a pixel,
  // counted from the bottom left.
  const Entry& FindShape(int family, std::uint32_t shape, int pixels,
                         const std::function<float(int x, int y)>& covered);
  const Entry& FindPicture(const Ref<Sprite>& sprite, int pixelsHigh);  // standing on the base line
  const Ref<Texture2D>& Picture();
  Vec2 WhiteSpot() const;
  int Generation() const { return generation; }  // another one each time it has started afresh

 private:
  struct Key {
    int owner;  // the font or the sprite
    std::uint32_t glyph;
    int pixels;
    bool bold;
    bool operator==(const Key&) const = default;
  };
  struct Hash {
    std::size_t operator()(const Key& key) const;
  };
  // Room for a picture, with its pixels to write; none when it does not fit at all.
  std::uint32_t* Take(int width, int height, Entry& entry);
  void StartAfresh();
  void StartShelfIfFull(int width);

  Ref<Texture2D> picture;
  std::unordered_map<Key, Entry, Hash> entries;
  int side = 0;  // of the picture, in pixels
  int shelfX = 0, shelfY = 0, shelfHeight = 0;
  int generation = 0;
};

}  // namespace engine
