#include "engine/ui/CanvasPainter.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/text/GlyphAtlas.h"

namespace engine {

namespace {

// The kinds of components that affect drawing. The kind of each class is remembered, because every frame asks for all
// components.
enum Part { kGraphic = 1, kGroup = 2, kRectMask = 4, kMask = 8, kCanvas = 16 };
Static<std::unordered_map<const ComponentType*, int>> known;
int PartOf(Component& component) {
  auto [found, fresh] = known->try_emplace(&component.ClassType());
  if (fresh)
    found->second =
        (As<Graphic>(&component) ? kGraphic : 0) | (As<CanvasGroup>(&component) ? kGroup : 0) |
        (As<RectMask>(&component) ? kRectMask : 0) | (As<Mask>(&component) ? kMask : 0) |
        (As<Canvas>(&component) ? kCanvas : 0);
  return found->second;
}

std::optional<Rect> Common(const std::optional<Rect>& a, Rect b) {
  if (!a) return b;
  const Vec2 low{std::max(a->x, b.x), std::max(a->y, b.y)},
      high{std::min(a->Max().x, b.Max().x), std::min(a->Max().y, b.Max().y)};
  return Rect{low.x, low.y, std::max(0.0f, high.x - low.x), std::max(0.0f, high.y - low.y)};
}

// Plain shapes use the white spot of the glyph atlas, so that they can be drawn together with letters.
Ref<Texture> TextureOf(const Graphic& graphic, const Ref<Material>& material) {
  Ref<Texture> texture = graphic.MainTexture();
  return texture || material ? texture : GlyphAtlas::Current().Picture();
}

bool Touch(Rect a, Rect b) { return a.x < b.Max().x && b.x < a.Max().x && a.y < b.Max().y && b.y < a.Max().y; }

}  // namespace

void CanvasPainter::Paint(const Canvas& canvas, DrawList& list) {
  used = 0;
  toCanvas = canvas.Placement()->LocalToWorld().Inverse();
  Visit(*canvas.Owner(), {});

  for (std::size_t i = 0; i < used; ++i) {
    Batch& batch = *batches[i];
    batch.mesh->SetVertices(batch.positions);
    batch.mesh->SetColors(batch.colors);
    for (int channel = 0; channel < Mesh::kUvChannels; ++channel) batch.mesh->SetUv(channel, batch.uv[channel]);
    batch.mesh->SetTriangles(batch.triangles);
    DrawItem item;
    item.mesh = batch.mesh.get();
    item.material = batch.material.get();
    item.texture = batch.texture.get();
    item.placement = canvas.Placement()->LocalToWorld();
    item.clip = batch.clip;
    item.masking = batch.masking;
    item.maskDepth = static_cast<std::uint8_t>(batch.maskDepth);
    item.visible = batch.visible;
    // Only the order of siblings decides what is on top, whatever queue a material has.
    item.queue = DrawItem::kTransparentQueue;
    item.distance = 0;
    if (list.Viewer() && canvas.Mode() == CanvasMode::World)
      item.distance = Dot(canvas.Placement()->Position() - list.Viewer()->Placement()->Position(),
                          list.Viewer()->Placement()->Forward());
    item.owner = canvas.InstanceId();
    item.part = static_cast<int>(i);
    list.Add(item);
  }
}

void CanvasPainter::Visit(const SceneObject& object, Surroundings around) {
  if (!object.ActiveSelf()) return;
  const Mask* mask = nullptr;
  const Graphic* shape = nullptr;
  std::optional<Rect> clip = around.clip;
  bool hasGraphic = false;
  for (Component* component : object.Components()) {
    const int part = PartOf(*component);
    if (!part) continue;
    if (part & kCanvas && !component->Enabled()) return;
    if (!component->Enabled()) continue;
    if (part & kGroup) around.alpha *= std::clamp(static_cast<const CanvasGroup*>(component)->Alpha(), 0.0f, 1.0f);
    if (part & kMask) mask = static_cast<const Mask*>(component);
    if (part & kGraphic) hasGraphic = true;
    if (part & kRectMask) {
      const Rect rect = As<RectTransform>(object.Transform())->Rect();
      clip = Common(clip, BoxOf(toCanvas * object.Transform()->LocalToWorld(), rect.Min(), rect.Max()));
    }
  }
  if (around.alpha <= 0) return;

  if (hasGraphic)
    for (Component* component : object.Components())
      if (PartOf(*component) & kGraphic && component->Enabled()) {
        auto* graphic = static_cast<const Graphic*>(component);
        if (mask && !shape) {
          shape = graphic;
          AddMask(*shape, around, DrawItem::Masking::Begin, mask->showGraphic);
        } else {
          Add(*graphic, around);
        }
      }
  around.clip = clip;
  if (shape) ++around.maskDepth;
  if (!clip || clip->width * clip->height > 0)
    for (const Transform* child : object.Transform()->Children()) Visit(*child->Owner(), around);
  if (shape) {
    --around.maskDepth;
    AddMask(*shape, around, DrawItem::Masking::End, /*visible=*/false);
  }
}

Rect CanvasPainter::BoxOf(const Matrix& place, Vec2 low, Vec2 high) const {
  const Vec3 corners[] = {
      place.Point(low), place.Point(Vec2{low.x, high.y}), place.Point(high), place.Point(Vec2{high.x, low.y})};
  Vec2 min = corners[0].xy(), max = min;
  for (Vec3 corner : corners) {
    min = {std::min(min.x, corner.x), std::min(min.y, corner.y)};
    max = {std::max(max.x, corner.x), std::max(max.y, corner.y)};
  }
  return {min.x, min.y, max.x - min.x, max.y - min.y};
}

CanvasPainter::Batch& CanvasPainter::NextBatch() {
  if (used == batches.size()) {
    batches.push_back(std::make_unique<Batch>());
    batches.back()->mesh = Mesh::Create("canvas");
  }
  Batch& batch = *batches[used++];
  batch.positions.clear();
  batch.colors.clear();
  for (auto& channel : batch.uv) channel.clear();
  batch.triangles.clear();
  batch.masking = DrawItem::Masking::None;
  batch.visible = true;
  return batch;
}

CanvasPainter::Batch& CanvasPainter::BatchFor(const Graphic& graphic, const Surroundings& around) {
  const Ref<Material> material = graphic.MaterialForRendering();
  const Ref<Texture> texture = TextureOf(graphic, material);
  if (used > 0) {
    Batch& last = *batches[used - 1];
    if (last.masking == DrawItem::Masking::None && last.material == material && last.texture == texture &&
        last.clip == around.clip && last.maskDepth == around.maskDepth)
      return last;
  }
  Batch& batch = NextBatch();
  batch.material = material;
  batch.texture = texture;
  batch.clip = around.clip;
  batch.maskDepth = around.maskDepth;
  return batch;
}

void CanvasPainter::Add(const Graphic& graphic, const Surroundings& around) {
  if (graphic.mesh.triangles.empty()) return;
  const Matrix place = toCanvas * graphic.Placement()->LocalToWorld();
  if (around.clip && !Touch(*around.clip, BoxOf(place, graphic.lowest, graphic.highest))) return;
  Append(BatchFor(graphic, around), graphic, place, around.alpha);
}

void CanvasPainter::AddMask(const Graphic& graphic, const Surroundings& around, DrawItem::Masking masking,
                            bool visible) {
  Batch& batch = NextBatch();
  batch.material = graphic.MaterialForRendering();
  batch.texture = TextureOf(graphic, batch.material);
  batch.clip = around.clip;
  batch.maskDepth = around.maskDepth;
  batch.masking = masking;
  batch.visible = visible;
  Append(batch, graphic, toCanvas * graphic.Placement()->LocalToWorld(), around.alpha);
}

void CanvasPainter::Append(Batch& batch, const Graphic& graphic, const Matrix& place, float alpha) {
  const int first = static_cast<int>(batch.positions.size());
  const bool allChannels = bool(batch.material);  // the canvas's own shader reads only the first channel
  const bool white = !batch.material && !graphic.MainTexture();
  const Vec2 spot = white ? GlyphAtlas::Current().WhiteSpot() : Vec2();
  for (const MeshBuilder::Vertex& vertex : graphic.mesh.vertices) {
    batch.positions.push_back(place.Point(vertex.position));
    batch.colors.push_back({vertex.color.r, vertex.color.g, vertex.color.b, vertex.color.a * alpha});
    batch.uv[0].push_back(white ? Vec4{spot.x, spot.y, 0, 0} : vertex.uv[0]);
    if (allChannels)
      for (int channel = 1; channel < Mesh::kUvChannels; ++channel) batch.uv[channel].push_back(vertex.uv[channel]);
  }
  for (int index : graphic.mesh.triangles) batch.triangles.push_back(first + index);
}

}  // namespace engine
