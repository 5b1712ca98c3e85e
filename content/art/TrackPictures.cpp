#include "art/TrackPictures.h"

#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

namespace {

float Smooth(float from, float to, float value) {
  float t = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
  return t * t * (3 - 2 * t);
}

// Calls colorAt for each pixel, with its position relative to the picture's middle. The picture is `units` wide.
template <class ColorAt>
Ref<Texture2D> Painted(const char* name, int width, int height, float units, ColorAt colorAt, bool mipmaps = true) {
  Ref<Texture2D> made = Texture2D::Create(width, height, TextureFormat::RGBA8, mipmaps);
  made->SetName(name);
  float pixel = units / static_cast<float>(width);
  std::span<std::uint32_t> pixels = made->Pixels();
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      Vec2 at{(static_cast<float>(x) + 0.5f - static_cast<float>(width) / 2) * pixel,
              (static_cast<float>(y) + 0.5f - static_cast<float>(height) / 2) * pixel};
      pixels[static_cast<std::size_t>(y) * width + x] = Packed(colorAt(at));
    }
  made->Apply();
  return made;
}

// Returns the distance from a box with round corners, negative inside.
float OutsideBox(Vec2 at, Vec2 half, float corner) {
  Vec2 beyond{std::abs(at.x) - half.x + corner, std::abs(at.y) - half.y + corner};
  Vec2 out{std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f)};
  return out.Length() + std::min(std::max(beyond.x, beyond.y), 0.0f) - corner;
}

float OutsideLine(Vec2 at, Vec2 from, Vec2 to, float thick) {
  Vec2 line = to - from, offset = at - from;
  float t = std::clamp((offset.x * line.x + offset.y * line.y) / (line.x * line.x + line.y * line.y), 0.0f, 1.0f);
  return (offset - line * t).Length() - thick / 2;
}

float Filled(float outside, float soft) { return Smooth(soft, -soft, outside); }
Color White(float alpha) { return {1, 1, 1, alpha}; }
Color WithAlpha(Color color, float alpha) { return {color.r, color.g, color.b, color.a * alpha}; }

// Returns the position relative to the middle of its lane, for a picture of three lanes.
Vec2 InLane(Vec2 at) { return {at.x - std::round(at.x), at.y}; }

constexpr Vec2 kSlot{0.47f, 0.56f}, kBody{0.43f, 0.45f};  // half of their sizes, in widths of a lane
constexpr float kCorner = 0.16f;

float OutsideStar(Vec2 at) {  // a star with five points; the distance from the middle to a point is one unit
  constexpr float kTurn = 6.2831853f, kInner = 0.46f;
  float angle = std::atan2(at.x, at.y), part = angle / (kTurn / 5);
  float into = std::abs(part - std::round(part)) * (kTurn / 5), distance = at.Length();
  Vec2 place{distance * std::cos(into), distance * std::sin(into)}, tip{1, 0},
      notch{kInner * std::cos(kTurn / 10), kInner * std::sin(kTurn / 10)};
  Vec2 edge = notch - tip;
  return ((place.x - tip.x) * -edge.y + (place.y - tip.y) * edge.x) / -edge.Length();
}

float OutsideBookmark(Vec2 at) {  // the icon for a song's sections: a strip with a notch at its lower end
  const float strip = std::max(std::abs(at.x) - 0.58f, std::abs(at.y) - 0.85f);
  const float notch = (-0.35f - at.y - 0.86f * std::abs(at.x)) * 0.76f;
  return std::max(strip, notch);
}

}  // namespace

std::vector<Ref<Sprite>> MakeTrackSprites() {
  std::vector<Ref<Sprite>> all;
  auto add = [&](const Ref<Texture2D>& texture, SpriteBorder border = {}) {
    Rect whole{0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
    all.push_back(Sprite::Create(texture, whole, {0.5f, 0.5f}, 100, border));
  };
  // Three lanes wide, and as long as the area of a note. One pixel is 3/512 of a lane. They are large and always seen
  // in about this size, so they have no mipmaps, which are slow without a graphics chip.
  add(Painted(
      "PerfectIndent", 512, 205, 3,
      [](Vec2 at) { return White(Filled(OutsideBox(InLane(at), kSlot, kCorner), 0.006f)); }, /*mipmaps=*/false));
  add(Painted(
      "PerfectBar", 512, 205, 3,
      [](Vec2 at) {
        return White(0.8f * Filled(std::abs(OutsideBox(InLane(at), kSlot, kCorner) + 0.008f) - 0.008f, 0.006f));
      },
      /*mipmaps=*/false));
  add(Painted(
      "PerfectLine", 256, 8, 256,
      [](Vec2 at) { return WithAlpha(light::kChalk, 0.62f * Filled(std::abs(at.y) - 2, 1)); }, /*mipmaps=*/false));
  add(Painted(
      "BeatLine", 256, 8, 256,
      [](Vec2 at) { return WithAlpha(light::kChalk, 0.2f * Filled(std::abs(at.y) - 2.5f, 1)); }, /*mipmaps=*/false));
  // Covers the whole length of a lane. The brightest place is at the finger.
  add(Painted(
      "LaneLight", 32, 256, 1,
      [](Vec2 at) {
        float progress = 0.5f - at.y / 8;
        float along = progress < 0.665f ? 0.25f * Smooth(0.45f, 0.665f, progress)
                                        : 0.25f + 0.75f * Smooth(0.665f, 0.8f, progress);
        return White(0.6f * along * (1 - Smooth(0.82f, 0.9f, progress)) * Smooth(0.48f, 0.42f, std::abs(at.x)));
      },
      /*mipmaps=*/false));
  // Has its own colours, because the light stripes and rails must be visible on a red track too.
  add(Painted("LaneMiss", 64, 512, 1, [](Vec2 at) {
    const float progress = 0.5f - at.y / 8;
    const float along = Smooth(0.5f, 0.74f, progress) * (1 - Smooth(0.9f, 1, progress));
    const float stripe = Filled(std::abs(std::remainder(at.y * 2.5f + at.x, 0.5f)) - 0.05f, 0.02f);
    const float rail = Smooth(0.42f, 0.45f, std::abs(at.x));
    const Color paper = Mixed(light::kBad, light::kChalk, std::max(0.45f * stripe, rail));
    return WithAlpha(paper, 0.85f * along * Smooth(0.5f, 0.48f, std::abs(at.x)));
  }));
  add(Painted("Disc", 128, 128, 2, [](Vec2 at) { return White(Filled(at.Length() - 0.98f, 0.015f)); }));
  add(Painted(
      "Ring", 256, 256, 2, [](Vec2 at) { return White(Filled(std::abs(at.Length() - 0.96f) - 0.025f, 0.008f)); }));
  add(Painted("Petals", 256, 256, 2, [](Vec2 at) {
    return White(Filled(at.Length() - 0.88f - 0.1f * std::abs(std::cos(7 * std::atan2(at.y, at.x))), 0.008f));
  }));
  add(Painted(
          "RoundBar", 16, 32, 16, [](Vec2 at) { return White(Filled(OutsideBox(at, {7, 15}, 7), 0.7f)); },
          /*mipmaps=*/false),
      {0, 8, 0, 8});
  add(Painted("MissCross", 128, 128, 1, [](Vec2 at) {
    float body = OutsideBox(at, kBody, kCorner);
    float cross = std::min(
        OutsideLine(at, {-0.2f, -0.2f}, {0.2f, 0.2f}, 0.085f), OutsideLine(at, {-0.2f, 0.2f}, {0.2f, -0.2f}, 0.085f));
    float drawn = std::max(Filled(std::abs(body + 0.013f) - 0.013f, 0.008f), Filled(cross, 0.008f));
    return WithAlpha(light::kBad, std::max(drawn, 0.3f * Filled(body, 0.008f)));
  }));
  add(Painted(
      "Star", 128, 128, 2.1f, [](Vec2 at) { return WithAlpha(Rgb(0xb8641e), Filled(OutsideStar(at), 0.02f)); }));
  add(Painted("Bookmark", 128, 128, 2.1f, [](Vec2 at) {
    return WithAlpha(Rgb(0xb8641e), Filled(OutsideBookmark(at), 0.02f));
  }));
  add(Painted(
      "TileShadow", 64, 64, 1.4f,
      [](Vec2 at) { return Color{0, 0, 0, 0.5f * Smooth(0.16f, -0.1f, OutsideBox(at, kBody, kCorner))}; },
      /*mipmaps=*/false));
  // The bar grows from its upper end, which is the brightest part.
  add(Painted(
          "EqualiserBar", 8, 16, 8,
          [](Vec2 at) {
            const float grey = 0.85f - at.y / 16 * 0.3f;
            return Color{grey, grey, grey, std::abs(at.x) > 3 ? 0.4f : 0.9f};
          },
          /*mipmaps=*/false),
      {0, 2, 0, 2});
  add(Painted("Area", 2, 2, 2, [](Vec2) { return White(1); }, /*mipmaps=*/false));
  add(Painted(
      "BottomGlow", 64, 64, 2, [](Vec2 at) { return White(Smooth(1, -1, at.y) * Smooth(1, -1, at.y) * 0.5f); },
      /*mipmaps=*/false));
  add(Painted(
      "PerfectGlow", 64, 64, 2, [](Vec2 at) { return White(0.5f * Smooth(1, 0, at.Length())); }, /*mipmaps=*/false));
  add(Painted("SoftDisc", 64, 64, 2, [](Vec2 at) { return White(Smooth(1, 0, at.Length())); }, /*mipmaps=*/false));
  add(Painted("HitRing", 128, 128, 1.3f, [](Vec2 at) {
    return White(Filled(std::abs(OutsideBox(at, {0.6f, 0.6f}, 0.24f) + 0.02f) - 0.014f, 0.01f));
  }));
  // A slot full of light. Its rim is the brightest part.
  add(Painted("HitSlot", 128, 154, 1, [](Vec2 at) {
    float body = OutsideBox(at, {0.45f, 0.52f}, kCorner), rim = Filled(std::abs(body + 0.025f) - 0.025f, 0.01f);
    Color inside = Mixed(light::kLampCore, light::kLamp, Smooth(0, 0.4f, at.Length()));
    return WithAlpha(Mixed(inside, light::kLampCore, rim), Filled(body, 0.01f));
  }));
  add(Painted(
      "HitGlow", 64, 64, 1.5f,
      [](Vec2 at) { return White(0.7f * Smooth(0.25f, -0.15f, OutsideBox(at, {0.5f, 0.5f}, 0.2f))); },
      /*mipmaps=*/false));
  add(Painted(
      "PaperFlake", 16, 16, 16,
      [](Vec2 at) { return White(Filled(std::max(std::abs(at.x) - 7, std::abs(at.y) - 4), 0.5f)); },
      /*mipmaps=*/false));
  return all;
}

std::vector<Ref<Texture2D>> MakeNoteTextures() {
  std::vector<Ref<Texture2D>> all;
  // The player sees the track at an angle, so flat objects on it face upwards and towards the player.
  all.push_back(Painted(
      "NoteLight", 64, 64, 2,
      [](Vec2 at) {
        Vec3 facing(at, std::sqrt(std::max(0.0f, 1 - at.x * at.x - at.y * at.y)));
        float flat = std::clamp(Dot(Normalized(facing), {0, 0.73f, 0.68f}), 0.0f, 1.0f);
        float grey = flat > 0.707f ? 0.55f + 0.35f * (flat - 0.707f) / 0.293f : 0.28f + 0.27f * flat / 0.707f;
        return Color{grey, grey, grey, 1};
      },
      /*mipmaps=*/false));
  // The light around a body, but not on it. The lower half is the light around a head, and the upper half the light
  // along a tail and around its end.
  all.push_back(Painted(
      "NoteHaze", 64, 128, 1.3f,
      [](Vec2 at) {
        auto around = [](float outside) {
          return 0.5f * Smooth(-0.02f, 0.02f, outside) * std::exp(-outside * 7) *
                 std::clamp(1 - outside / 0.19f, 0.0f, 1.0f);
        };
        if (at.y < 0) return White(around(OutsideBox(at + Vec2{0, 0.65f}, kBody, kCorner)));
        if (at.y < 0.08f) return White(0);  // a gap, so that mipmaps do not mix the two halves
        // 0.9 lanes wide; the tail's end starts at a tenth.
        Vec2 from{at.x * 0.45f / 0.65f, std::max((at.y / 1.3f - 0.1f) / 0.86f * 0.45f, 0.0f)};
        return White(around(from.Length() - 0.27f));
      },
      /*mipmaps=*/false));
  all.push_back(Painted(
      "TrackShadow", 32, 32, 1,
      [](Vec2 at) { return Color{0, 0, 0, 0.5f * Smooth(0.5f, -0.5f, at.x) * Smooth(0.08f, -0.2f, at.y)}; },
      /*mipmaps=*/false));
  return all;
}

Ref<Texture2D> MakeFireRamp() {
  Ref<Texture2D> ramp = Texture2D::Create(4, 1);
  ramp->SetName("FireRamp");
  PaintFireRamp(*ramp, PapersNamed("ember"));
  return ramp;
}

void PaintFireRamp(Texture2D& ramp, const Papers& papers) {
  const Color tones[] = {papers[2], papers[3], papers[4], light::kLamp};
  std::ranges::transform(tones, ramp.Pixels().begin(), Packed);
  ramp.Apply();
}

}  // namespace lumaro
