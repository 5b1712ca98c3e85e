#include "game/robot/careless/Sight.h"

#include "engine/app/ScriptedServices.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/text/GlyphAtlas.h"
#include "game/robot/careless/Surroundings.h"

namespace lumaro {

static constexpr float kFaintest = 0.1f;

static Vec2 OnScreen(const Canvas& canvas, Vec3 place) {
  return canvas.IsOverlay() ? place.xy() : canvas.ViewCamera()->WorldToScreenPoint(place).xy();
}

static Rect Around(Vec2 low, Vec2 high) { return {low.x, low.y, high.x - low.x, high.y - low.y}; }

static Rect PlaceOf(const Canvas& canvas, const RectTransform& area) {
  const std::array<Vec3, 4> corners = area.WorldCorners();
  return Around(OnScreen(canvas, corners[0]), OnScreen(canvas, corners[2]));
}

static bool Overlap(const Rect& a, const Rect& b) {
  return a.x < b.Max().x && b.x < a.Max().x && a.y < b.Max().y && b.y < a.Max().y;
}

// Whether all objects around the piece show it.
static bool IsVisible(const Canvas& canvas, const Transform& piece, const Rect& place) {
  if (!Overlap(place, {0, 0, static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())})) return false;
  for (const Transform* around = &piece; around; around = around->Parent()) {
    const SceneObject& object = *around->Owner();
    if (const auto* group = object.GetComponent<CanvasGroup>(); group && group->Alpha() < kFaintest) return false;
    if (object.GetComponent<RectMask>() && !Overlap(place, PlaceOf(canvas, static_cast<const RectTransform&>(*around))))
      return false;
  }
  return true;
}

// Icons share a picture with the letters. Their places in it depend on what was shown before, so this counts the pixels
// there.
static std::size_t PixelsOfIcons(const MeshBuilder& mesh) {
  const Texture2D& shared = *GlyphAtlas::Current().Picture();
  const auto side = static_cast<float>(shared.Width());
  const std::vector<MeshBuilder::Vertex> corners = mesh.TriangleList();
  std::size_t checksum = 0;
  for (std::size_t i = 0; i < corners.size(); i += 3) {
    const auto [left, right] = std::minmax({corners[i].uv[0].x, corners[i + 1].uv[0].x, corners[i + 2].uv[0].x});
    const auto [low, high] = std::minmax({corners[i].uv[0].y, corners[i + 1].uv[0].y, corners[i + 2].uv[0].y});
    for (long y = std::lround(low * side); y < std::lround(high * side); ++y)
      for (long x = std::lround(left * side); x < std::lround(right * side); ++x)
        checksum = checksum * 31 + shared.Pixels()[y * shared.Width() + x];
  }
  return checksum;
}

std::optional<std::size_t> LookOf(Graphic& graphic) {
  const Canvas* canvas = CanvasOf(graphic);
  if (!canvas) return {};
  canvas = canvas->RootCanvas();
  MeshBuilder mesh;
  graphic.PopulateMesh(mesh);
  const auto* label = As<Label>(&graphic);
  const bool hasIcons = !label && graphic.MainTexture() == GlyphAtlas::Current().Picture();
  std::size_t checksum = label ? std::hash<std::string>()(label->Text()) : hasIcons ? PixelsOfIcons(mesh) : 0;
  const auto add = [&checksum](float value) {
    checksum = checksum * 31 + static_cast<std::size_t>(std::lround(value * 16));
  };
  std::optional<Vec2> low, high;
  for (const MeshBuilder::Vertex& vertex : mesh.vertices) {
    if (vertex.color.a < kFaintest) continue;
    const Vec2 corner = OnScreen(*canvas, graphic.Placement()->TransformPoint(vertex.position));
    low = low ? Vec2{std::min(low->x, corner.x), std::min(low->y, corner.y)} : corner;
    high = high ? Vec2{std::max(high->x, corner.x), std::max(high->y, corner.y)} : corner;
    for (float value :
         {std::round(corner.x), std::round(corner.y), vertex.color.r, vertex.color.g, vertex.color.b, vertex.color.a})
      add(value);
    if (label || hasIcons) continue;
    add(vertex.uv[0].x * 64);
    add(vertex.uv[0].y * 64);
  }
  if (!low || !IsVisible(*canvas, *graphic.Placement(), Around(*low, *high))) return {};
  return checksum;
}

static std::map<std::string, std::size_t> LooksOfPieces() {
  std::map<std::string, std::size_t> looks;
  std::map<std::string, int> ofPath;
  for (Graphic* graphic : FindComponents<Graphic>()) {
    const std::optional<std::size_t> look = graphic->ActiveAndEnabled() ? LookOf(*graphic) : std::nullopt;
    if (!look) continue;
    const std::string path = Surroundings::PathInScreen(*graphic->Placement());
    // A piece that was made anew can look the same, but its animation begins again.
    const auto identity = std::hash<const void*>()(graphic) ^ std::hash<const void*>()(graphic->MainTexture().get());
    looks[Concat(path, " ", ++ofPath[path])] = *look ^ identity;
  }
  return looks;
}

// The players that look for faults use scripted services, which record this.
static std::vector<std::string> AskedOfOtherApps() {
  const PlatformServices& device = PlatformServices::Current();
  std::vector<std::string> asked = As<ScriptedUrlOpener>(device.urlOpener.get())->opened;
  for (const std::string& call : As<ScriptedSupportSdk>(device.supportSdk.get())->calls) asked.push_back(call);
  asked.push_back(device.clipboard->Get());
  return asked;
}

Sight::Sight()
    : pieces(LooksOfPieces()),
      screens(Surroundings::Screens()),
      music(Surroundings::Music()),
      otherApps(AskedOfOtherApps()) {}

bool Sight::DiffersFrom(const Sight& before, const Sight& later) const {
  if (screens != before.screens || music != before.music || otherApps != before.otherApps) return true;
  if (later.screens != before.screens) return true;  // coins can fly until a dialog closes
  const auto lookIn = [](const Sight& sight, const std::string& path) {
    const auto piece = sight.pieces.find(path);
    return piece == sight.pieces.end() ? std::nullopt : std::optional(piece->second);
  };
  const auto hasChanged = [&](const auto& piece) {
    const std::string& path = piece.first;
    return lookIn(before, path) != lookIn(*this, path) && lookIn(*this, path) == lookIn(later, path);
  };
  return std::ranges::any_of(pieces, hasChanged) || std::ranges::any_of(before.pieces, hasChanged);
}

bool IsSeen(const Graphic& piece) {
  const Canvas* canvas = piece.ActiveAndEnabled() ? CanvasOf(piece) : nullptr;
  return canvas && piece.Tint().a >= kFaintest &&
         IsVisible(*canvas->RootCanvas(), *piece.Placement(),
                   PlaceOf(*canvas->RootCanvas(), static_cast<const RectTransform&>(*piece.Placement())));
}

}  // namespace lumaro
