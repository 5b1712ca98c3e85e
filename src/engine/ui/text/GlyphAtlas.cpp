#include "engine/ui/text/GlyphAtlas.h"

#include "engine/Single.h"
#include "engine/render/ChangedRows.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Font.h"
#include "engine/ui/text/FontFace.h"

namespace engine {

static constexpr int kFirstSide = 1024, kLargestSide = 2048, kGap = 1;  // in pixels
static constexpr int kSpotsPerSide = 256;  // the white spot grows with the texture, so that its uv does not change
static constexpr std::uint32_t kClearWhite = 0x00ffffff;

static Rect Grown(const Rect& rect, float border) {
  return {rect.x - border, rect.y - border, rect.width + 2 * border, rect.height + 2 * border};
}

GlyphAtlas& GlyphAtlas::Current() { return Single<GlyphAtlas>(); }

std::size_t GlyphAtlas::Hash::operator()(const Key& key) const {
  std::size_t hash = static_cast<std::size_t>(key.owner) * 0x9E3779B97F4A7C15ull + key.glyph;
  return (hash ^ hash >> 29) * 0xBF58476D1CE4E5B9ull + static_cast<std::size_t>(key.pixels * 2 + key.bold);
}

const Ref<Texture2D>& GlyphAtlas::Picture() {
  if (side == 0) StartAfresh(kFirstSide);
  if (std::exchange(needsClearing, false)) Clear();
  for (const Painting& each : std::exchange(unpainted, {})) {
    const int height = static_cast<int>(each.pixels.size()) / each.width;
    for (int row = 0; row < height; ++row)
      std::copy_n(each.pixels.begin() + row * each.width, each.width,
                  picture->Pixels().begin() + (each.y + row) * side + each.x);
    ApplyRows(*picture, each.y, height);
  }
  return picture;
}

void GlyphAtlas::Clear() {
  if (!picture || picture->Width() != side) {
    picture = Texture2D::Create(side, side);
    picture->SetName("glyphs");
  }
  std::span<std::uint32_t> pixels = picture->Pixels();
  std::ranges::fill(pixels, kClearWhite);
  const int spot = side / kSpotsPerSide;
  for (int y = 0; y < spot; ++y) std::fill_n(pixels.begin() + y * side, spot, 0xffffffffu);
  picture->Apply();
}

Vec2 GlyphAtlas::WhiteSpot() const { return {0.5f / kSpotsPerSide, 0.5f / kSpotsPerSide}; }

void GlyphAtlas::MakeRoom() {
  if (shelfY > side / 2) StartAfresh(side);
}

void GlyphAtlas::StartAfresh(int newSide) {
  side = newSide;
  entries.clear();
  unpainted.clear();
  needsClearing = true;
  const int spot = side / kSpotsPerSide;
  shelfX = spot + kGap;
  shelfY = kGap;
  shelfHeight = spot;
  ++generation;
}

void GlyphAtlas::StartShelfIfFull(int width) {
  if (shelfX + width + kGap <= side) return;
  shelfY += shelfHeight + kGap;
  shelfX = kGap;
  shelfHeight = 0;
}

std::uint32_t* GlyphAtlas::Take(int width, int height, Entry& entry) {
  if (width <= 0 || height <= 0 || width + 2 * kGap > kLargestSide || height > kLargestSide / 4) return nullptr;
  auto enlarge = [this] { StartAfresh(side == 0 ? kFirstSide : std::min(side * 2, kLargestSide)); };
  while (width + 2 * kGap > side) enlarge();
  StartShelfIfFull(width);
  if (shelfY + height + kGap > side) {
    enlarge();
    StartShelfIfFull(width);
  }
  const float pixel = 1.0f / static_cast<float>(side);
  entry.uv = {static_cast<float>(shelfX) * pixel, static_cast<float>(shelfY) * pixel, static_cast<float>(width) * pixel,
              static_cast<float>(height) * pixel};
  const std::size_t size = static_cast<std::size_t>(width) * height;
  unpainted.push_back({shelfX, shelfY, width, std::vector<std::uint32_t>(size, kClearWhite)});
  shelfX += width + kGap;
  shelfHeight = std::max(shelfHeight, height);
  return unpainted.back().pixels.data();
}

const GlyphAtlas::Entry& GlyphAtlas::Find(const Font& font, std::uint32_t glyph, int pixelsPerEm, bool bold) {
  const Key key{font.InstanceId(), glyph, pixelsPerEm, bold};
  if (auto known = entries.find(key); known != entries.end()) return known->second;
  const FontFace::Picture drawn = font.Face().Draw(glyph, pixelsPerEm, bold);
  Entry entry;
  if (std::uint32_t* pixels = Take(drawn.width, drawn.height, entry)) {
    for (int y = 0; y < drawn.height; ++y)
      for (int x = 0; x < drawn.width; ++x) {
        const std::uint32_t coverage = drawn.coverage[static_cast<std::size_t>(drawn.height - 1 - y) * drawn.width + x];
        pixels[static_cast<std::size_t>(y) * drawn.width + x] = kClearWhite | coverage << 24;
      }
    entry.place = {static_cast<float>(drawn.left), static_cast<float>(drawn.top - drawn.height),
                   static_cast<float>(drawn.width), static_cast<float>(drawn.height)};
    // A letter that stands between two pixels covers a part of both, so it is drawn up to the middle of the gap.
    entry.place = Grown(entry.place, kGap / 2.0f);
    entry.uv = Grown(entry.uv, kGap / 2.0f / static_cast<float>(side));
  }
  return entries[key] = entry;
}

const GlyphAtlas::Entry& GlyphAtlas::FindShape(
    int family, std::uint32_t shape, int pixelsWide, const std::function<std::vector<float>(int y)>& rowCoverage) {
  return FindPainted(family, shape, pixelsWide, [&] {
    std::vector<std::uint32_t> pixels;
    pixels.reserve(static_cast<std::size_t>(pixelsWide) * pixelsWide);
    for (int y = 0; y < pixelsWide; ++y)
      for (const float covered : rowCoverage(y))
        pixels.push_back(kClearWhite | static_cast<std::uint32_t>(std::clamp(covered, 0.0f, 1.0f) * 255 + 0.5f) << 24);
    return pixels;
  });
}

const GlyphAtlas::Entry& GlyphAtlas::FindPainted(
    int family, std::uint32_t shape, int pixelsWide, const std::function<std::vector<std::uint32_t>()>& paint) {
  const Key key{family, shape, pixelsWide, /*bold=*/false};
  if (auto known = entries.find(key); known != entries.end()) return known->second;
  Entry entry;
  if (std::uint32_t* pixels = Take(pixelsWide, pixelsWide, entry)) {
    std::ranges::copy(paint(), pixels);
    entry.place = {0, 0, static_cast<float>(pixelsWide), static_cast<float>(pixelsWide)};
  }
  return entries[key] = entry;
}

const GlyphAtlas::Entry& GlyphAtlas::FindPicture(const Ref<Sprite>& sprite, int pixelsHigh) {
  const Key key{sprite->InstanceId(), 0, pixelsHigh, /*bold=*/false};
  if (auto known = entries.find(key); known != entries.end()) return known->second;
  Entry entry;
  auto* source = As<const Texture2D>(sprite->picture.get());
  const Rect uv = sprite->OuterUv();
  const int width =
      sprite->pixels.height > 0
          ? TruncToInt(sprite->pixels.width / sprite->pixels.height * static_cast<float>(pixelsHigh))
          : 0;
  if (std::uint32_t* pixels = source ? Take(width, pixelsHigh, entry) : nullptr) {
    auto byte = [](float channel) { return static_cast<std::uint32_t>(std::clamp(channel, 0.0f, 1.0f) * 255 + 0.5f); };
    for (int y = 0; y < pixelsHigh; ++y)
      for (int x = 0; x < width; ++x) {
        const Color c = source->Sample(
            uv.x + uv.width * (static_cast<float>(x) + 0.5f) / static_cast<float>(width),
            uv.y + uv.height * (static_cast<float>(y) + 0.5f) / static_cast<float>(pixelsHigh));
        pixels[static_cast<std::size_t>(y) * width + x] =
            byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a) << 24;
      }
    entry.place = {0, 0, static_cast<float>(width), static_cast<float>(pixelsHigh)};
  }
  return entries[key] = entry;
}

}  // namespace engine
