#pragma once
#include "core/math/Rect.h"
#include "engine/EngineClasses.h"

namespace engine {

// One texture with every glyph in each size that is visible, and a white spot for shapes without a picture. Most of a
// canvas can therefore be drawn in one call. When the texture is full, it is cleared and, if possible, enlarged. Then
// all graphics request their glyphs again.
class GlyphAtlas {
 public:
  static GlyphAtlas& Current();

  struct Entry {
    Rect uv;
    Rect place;  // in pixels, relative to the pen on the base line
  };
  const Entry& Find(const Font& font, std::uint32_t glyph, int pixelsPerEm, bool bold);
  // Small shapes in one colour. Each family of shapes has its own negative number. `rowCoverage` returns the share of
  // each pixel in a row that the shape covers, from 0 to 1 and from left to right. Row 0 is the lowest one.
  const Entry& FindShape(int family, std::uint32_t shape, int pixels,
                         const std::function<std::vector<float>(int y)>& rowCoverage);
  // Small pictures in several colours, with the same family numbers. `paint` returns the pixels: red in the lowest
  // byte, rows from the bottom.
  const Entry& FindPainted(int family, std::uint32_t shape, int pixels,
                           const std::function<std::vector<std::uint32_t>()>& paint);
  const Entry& FindPicture(const Ref<Sprite>& sprite, int pixelsHigh);  // the picture stands on the base line
  const Ref<Texture2D>& Picture();
  Vec2 WhiteSpot() const;
  int Generation() const { return generation; }  // increases whenever the texture was cleared
  // Clears the texture if it is more than half full. Call this behind a loading screen, because it takes as long as
  // several frames.
  void MakeRoom();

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
  // The texture is painted when somebody reads it, so a game without a display never needs its memory.
  struct Painting {
    int x = 0, y = 0, width = 0;
    std::vector<std::uint32_t> pixels{};
  };
  // Reserves room for a picture and returns its pixels, which are clear and white. Returns null if it does not fit.
  std::uint32_t* Take(int width, int height, Entry& entry);
  void StartAfresh(int newSide);
  void Clear();
  void StartShelfIfFull(int width);

  Ref<Texture2D> picture;
  std::vector<Painting> unpainted;
  bool needsClearing = false;
  std::unordered_map<Key, Entry, Hash> entries;
  int side = 0;  // the side length of the texture, in pixels
  int shelfX = 0, shelfY = 0, shelfHeight = 0;
  int generation = 0;
};

}  // namespace engine
