#include "engine/ui/CanvasPainter.h"

#include "engine/render/Fingerprint.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/PictureChanges.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ICover.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/text/GlyphAtlas.h"

namespace engine {

namespace {

// The kinds of components that affect drawing. The kind of each class is remembered, because every frame asks for all
// components.
enum Part { kGraphic = 1, kGroup = 2, kRectMask = 4, kMask = 8, kCanvas = 16, kCover = 32 };
Static<std::unordered_map<const ComponentType*, int>> known;
int PartOf(Component& component) {
  auto [found, fresh] = known->try_emplace(&component.ClassType());
  if (fresh)
    found->second =
        (As<Graphic>(&component) ? kGraphic : 0) | (As<CanvasGroup>(&component) ? kGroup : 0) |
        (As<RectMask>(&component) ? kRectMask : 0) | (As<Mask>(&component) ? kMask : 0) |
        (As<Canvas>(&component) ? kCanvas : 0) | (As<ICover>(&component) ? kCover : 0);
  return found->second;
}

// Plain shapes use the white spot of the glyph atlas, so that they can be drawn together with letters.
Ref<Texture> TextureOf(const Graphic& graphic, const Ref<Material>& material) {
  Ref<Texture> texture = graphic.MainTexture();
  return texture || material ? texture : GlyphAtlas::Current().Picture();
}

// The geometry of the batch that is being built. All canvases build here, because each mesh keeps its own copy.
struct Geometry {
  std::vector<Vec3> positions;
  std::vector<Color> colors;
  std::vector<Vec4> uv[Mesh::kUvChannels];
  std::vector<int> triangles;
};
Static<Geometry> built;

bool Touch(Rect a, Rect b) { return a.x < b.Max().x && b.x < a.Max().x && a.y < b.Max().y && b.y < a.Max().y; }

}  // namespace

void CanvasPainter::Paint(const Canvas& canvas, DrawList& list) {
  used = 0;
  toCanvas = canvas.Placement()->LocalToWorld().Inverse();
  area = As<RectTransform>(canvas.Placement())->Rect();
  Visit(*canvas.Owner(), {});
  for (std::size_t i = 0; i < used; ++i) Build(*batches[i]);
  for (std::size_t i = used; i < batches.size(); ++i) {
    batches[i]->material = nullptr;
    batches[i]->texture = nullptr;
  }

  for (std::size_t i = 0; i < used; ++i) {
    Batch& batch = *batches[i];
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

void CanvasPainter::Release() {
  batches.clear();
  used = 0;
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
      const Rect box = BoxOf(toCanvas * object.Transform()->LocalToWorld(), rect.Min(), rect.Max());
      clip = clip ? Common(*clip, box) : box;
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
          if (PartOf(*component) & kCover && HidesAllBehind(*graphic, around)) used = 0;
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

void CanvasPainter::Build(Batch& batch) {
  Mesh& mesh = *batch.mesh;
  const bool allChannels = bool(batch.material);  // the canvas's own shader reads only the first channel
  if (batch.builtChannels == allChannels && std::ranges::equal(batch.built, mesh.parts, {}, {}, &MeshPart::content))
    return;
  batch.builtChannels = allChannels;
  batch.built.clear();
  for (const MeshPart& part : mesh.parts) batch.built.push_back(part.content);
  Geometry& geometry = *built;
  geometry.positions.clear();
  geometry.colors.clear();
  for (auto& channel : geometry.uv) channel.clear();
  geometry.triangles.clear();
  for (const Batch::Piece& piece : batch.pieces) {
    const int first = static_cast<int>(geometry.positions.size());
    for (const MeshBuilder::Vertex& vertex : piece.graphic->mesh.vertices) {
      geometry.positions.push_back(piece.place.Point(vertex.position));
      geometry.colors.push_back({vertex.color.r, vertex.color.g, vertex.color.b, vertex.color.a * piece.alpha});
      geometry.uv[0].push_back(piece.white ? Vec4{piece.spot.x, piece.spot.y, 0, 0} : vertex.uv[0]);
      if (allChannels)
        for (int channel = 1; channel < Mesh::kUvChannels; ++channel)
          geometry.uv[channel].push_back(vertex.uv[channel]);
    }
    for (int index : piece.graphic->mesh.triangles) geometry.triangles.push_back(first + index);
  }
  mesh.SetVertices(geometry.positions);
  mesh.SetColors(geometry.colors);
  for (int channel = 0; channel < Mesh::kUvChannels; ++channel) mesh.SetUv(channel, geometry.uv[channel]);
  mesh.SetTriangles(geometry.triangles);
}

CanvasPainter::Batch& CanvasPainter::NextBatch() {
  if (used == batches.size()) {
    batches.push_back(std::make_unique<Batch>());
    batches.back()->mesh = Mesh::Create("canvas");
  }
  Batch& batch = *batches[used++];
  batch.pieces.clear();
  batch.masking = DrawItem::Masking::None;
  batch.visible = true;
  batch.mesh->parts.clear();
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

bool CanvasPainter::HidesAllBehind(const Graphic& graphic, const Surroundings& around) const {
  constexpr float kRounding = 0.01f;
  const bool isWhole = around.alpha >= 1 && !around.clip && around.maskDepth == 0;
  if (!isWhole || !As<const ICover>(&graphic)->IsOpaque()) return false;
  const Rect box = BoxOf(toCanvas * graphic.Placement()->LocalToWorld(), graphic.lowest, graphic.highest);
  return box.x <= area.x + kRounding && box.y <= area.y + kRounding && box.Max().x >= area.Max().x - kRounding &&
         box.Max().y >= area.Max().y - kRounding;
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

void CanvasPainter::Append(Batch& batch, const Graphic& graphic, const Matrix& place, float alpha) const {
  const bool white = !batch.material && !graphic.MainTexture();
  const Vec2 spot = white ? GlyphAtlas::Current().WhiteSpot() : Vec2();
  batch.pieces.push_back({&graphic, place, alpha, spot, white});

  Fingerprint content;
  content.Add(graphic.InstanceId());
  content.Add(graphic.populatedAt);
  content.Add(place);
  content.Add(alpha);
  content.Add(spot);
  batch.mesh->parts.push_back({content.Value(), BoxOf(place, graphic.lowest, graphic.highest)});
}

}  // namespace engine
