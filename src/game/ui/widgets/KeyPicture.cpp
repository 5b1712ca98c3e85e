#include "game/ui/widgets/KeyPicture.h"

#include <numbers>

#include "art/KeyScene.h"
#include "art/Papers.h"
#include "core/time/FrameClock.h"
#include "engine/render/Display.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ImageMesh.h"

namespace lumaro {

static KeyScene SceneFor(core::Rect rect, bool isIcon) {
  return isIcon ? KeyScene::ForIcon(rect.width) : KeyScene(rect.Size());
}

void KeyPicture::OnDisabled() {
  Graphic::OnDisabled();
  picture = nullptr;  // it is as large as the screen, so an invisible one must not be kept
}

Ref<Texture> KeyPicture::MainTexture() const { return picture; }

void KeyPicture::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  const Canvas* canvas = CanvasOf(*this);
  const float scale = canvas ? canvas->ScaleFactor() : 1;
  const int width = static_cast<int>(std::lround(rect.width * scale)),
            height = static_cast<int>(std::lround(rect.height * scale));
  if (width <= 0 || height <= 0 || !Display::Current()) return;
  if (!picture || picture->Width() != width || picture->Height() != height)
    picture = SceneFor(rect, isIcon).Draw(width, height);
  ImageMesh{mesh, Tint()}.Quad(rect, {0, 0, 1, 1});
}

namespace {

struct RunningNote {
  float lane;   // -1 to 1
  float start;  // its distance from the lamp at first, from 0 to 1
  Color core, edge;
};
constexpr RunningNote kNotes[] = {
    {0, 0.02f, light::kLampCore, light::kLamp},  {1, 0.2f, light::kLampCore, light::kLamp},
    {-1, 0.38f, light::kMoonCore, light::kMoon}, {0, 0.56f, light::kLampCore, light::kLamp},
    {1, 0.7f, light::kLampCore, light::kLamp},   {-1, 0.86f, light::kLampCore, light::kLamp}};
constexpr float kSecondsOnTrack = 7;
constexpr int kCorners = 28;
constexpr float kWidth = 0.86f / 3;               // half a note's width, as a share of the track's half width
constexpr float kSoftness = 1.06f, kHalo = 2.1f;  // the edges of its outline and its glow, as factors of its size

// The outline of a rectangle with round corners, from -1 to 1.
Vec2 OutlineAt(int corner) {
  const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(corner) / kCorners;
  const auto squared = [](float value) { return std::copysign(std::pow(std::abs(value), 0.42f), value); };
  return {squared(std::cos(angle)), squared(std::sin(angle))};
}

}  // namespace

// 30 pictures in a second are enough. Without a graphics chip, each one costs as much as a frame of a song.
void KeyNotes::OnUpdate() {
  const double now = FrameClock::Current().Time();
  if (now - drawnAt < 1 / 31.0) return;
  drawnAt = now;
  MarkVerticesDirty();
}

void KeyNotes::PopulateMesh(MeshBuilder& mesh) {
  const core::Rect rect = Area().Rect();
  const KeyScene scene = SceneFor(rect, isIcon);
  const auto clear = [](Color color) { return Color{color.r, color.g, color.b, 0}; };
  const double turns = FrameClock::Current().Time() / kSecondsOnTrack;
  for (const RunningNote& note : kNotes) {
    const float share = static_cast<float>(std::fmod(turns + note.start, 1.0));
    const float distance =
        std::lerp(scene.FirstNote(), scene.LastNote(), share * share);  // gets faster as it comes nearer
    const float length = 0.012f + 0.05f * distance, shown = std::min({1.0f, share * 5, (1 - share) * 15});
    const auto place = [&](Vec2 outline, float size) {
      const float along = distance + outline.y * length * size;
      const Vec2 point = scene.OnTrack(std::clamp(along, 0.0f, 1.0f), note.lane * 2 / 3 + outline.x * kWidth * size);
      return Vec2{rect.x + point.x, rect.Max().y - point.y};
    };
    const Color glow{light::kLampEdge.r, light::kLampEdge.g, light::kLampEdge.b, 0.24f * shown};
    const int middle = mesh.AddVertex(place({}, 1), {note.core.r, note.core.g, note.core.b, shown}, {});
    for (int corner = 0; corner < kCorners; ++corner) {
      const Vec2 outline = OutlineAt(corner);
      Color body = Mixed(note.edge, note.core, 0.5f + outline.y / 2);
      body.a = shown;
      mesh.AddVertex(place(outline, 1), body, {});
      mesh.AddVertex(place(outline, kSoftness), glow, {});
      mesh.AddVertex(place(outline, kHalo), clear(glow), {});
    }
    for (int corner = 0; corner < kCorners; ++corner) {
      const int here = middle + 1 + 3 * corner, next = middle + 1 + 3 * ((corner + 1) % kCorners);
      mesh.AddTriangle(middle, here, next);
      for (int ring = 0; ring < 2; ++ring) {
        mesh.AddTriangle(here + ring, here + ring + 1, next + ring);
        mesh.AddTriangle(here + ring + 1, next + ring + 1, next + ring);
      }
    }
  }
}

}  // namespace lumaro
