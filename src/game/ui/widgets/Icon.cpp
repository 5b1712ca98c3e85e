#include "game/ui/widgets/Icon.h"

#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ImageMesh.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/ui/widgets/SignShapes.h"

namespace lumaro {

static constexpr int kSignFamily = -1, kDrawingFamily = -2;

// Returns what a sign looks like in its own colours.
static std::optional<Drawing> DrawingOf(Sign sign) {
  switch (sign) {
    case Sign::Coin: return Drawing::Coin;
    case Sign::Gem: return Drawing::Gem;
    case Sign::Star: return Drawing::Star;
    case Sign::Lamp: return Drawing::Light;
    case Sign::Up: return Drawing::Boost;
    case Sign::Ticket: return Drawing::Ticket;
    case Sign::Flag: return Drawing::Pennant;
    case Sign::Heart: return Drawing::Heart;
    case Sign::Pass: return Drawing::Pass;
    case Sign::Trophy: return Drawing::Trophy;
    case Sign::Clock: return Drawing::Watch;
    case Sign::Down: return Drawing::Pointer;
    default: return {};
  }
}

void Icon::SetShown(Sign value) {
  if (value == sign) return;
  sign = value;
  MarkLayoutDirty();
  MarkVerticesDirty();
}

void Icon::SetInk(Ink value) {
  if (value == ink) return;
  ink = value;
  MarkVerticesDirty();
}

void Icon::SetSize(float units) {
  if (units == size) return;
  size = units;
  MarkLayoutDirty();
}

void Icon::SetLit(int number) {
  if (number == lit) return;
  lit = number;
  MarkVerticesDirty();
}

Ref<Texture> Icon::MainTexture() const { return GlyphAtlas::Current().Picture(); }

static int PixelsOf(float side, const Graphic& on) {
  const Canvas* canvas = CanvasOf(on);
  return static_cast<int>(std::clamp(std::nearbyint(side * (canvas ? canvas->ScaleFactor() : 1)), 8.0f, 256.0f));
}

core::Rect UvOf(Drawing drawing, float side, const Graphic& on) {
  const int pixels = PixelsOf(side, on);
  return GlyphAtlas::Current()
      .FindPainted(
          kDrawingFamily, static_cast<std::uint32_t>(drawing), pixels, [=] { return Painted(drawing, pixels); })
      .uv;
}

// The facets of a cut gem differ in their strength, because an icon has only one colour.
static float FacetOfGem(float x, float y) {
  const float fromMiddle = std::abs(x - kSignSide / 2);
  if (y < 18) return fromMiddle < 5 + (y - 5) * .38f ? 1 : .84f;
  return fromMiddle < (45 - y) * .37f ? .84f : .66f;
}

core::Rect UvOf(Sign sign, float side, const Graphic& on) {
  const int pixels = PixelsOf(side, on);
  const float step = kSignSide / static_cast<float>(pixels);
  const Outline& outline = OutlineOf(sign);
  return GlyphAtlas::Current()
      .FindShape(kSignFamily, static_cast<std::uint32_t>(sign), pixels,
                 [&](int y) {
                   const Vec2 first{step / 2, kSignSide - (static_cast<float>(y) + 0.5f) * step};
                   std::vector<float> coverage = outline.CoverageOfRow(first, step, pixels);
                   if (sign == Sign::Gem)
                     for (int x = 0; x < pixels; ++x)
                       coverage[x] *= FacetOfGem(first.x + static_cast<float>(x) * step, first.y);
                   return coverage;
                 })
      .uv;
}

void Icon::PopulateMesh(MeshBuilder& mesh) {
  if (sign == Sign::None) return;
  const core::Rect rect = Area().Rect();
  const float length = 1 + Step() * static_cast<float>(count - 1), side = std::min(rect.width / length, rect.height);
  const Color tint = Tint();
  const bool hasOwnColours = ink == Ink::Own || (drawn && ink != Ink::Faint);
  const std::optional<Drawing> drawing = hasOwnColours ? DrawingOf(sign) : std::nullopt;
  for (int i = 0; i < count; ++i) {
    const Color color = i < lit ? Theme::ColorOf(drawing ? Ink::Own : ink)
                                : Color{light::kChalk.r, light::kChalk.g, light::kChalk.b, 0.22f};
    const float left = rect.Center().x + side * (Step() * static_cast<float>(i) - length / 2);
    ImageMesh{mesh, {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a}}.Quad(
        {left, rect.Center().y - side / 2, side, side},
        drawing && i < lit ? UvOf(*drawing, side, *this) : UvOf(sign, side, *this));
  }
}

}  // namespace lumaro
