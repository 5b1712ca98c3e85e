#include "game/rhythmgame/visuals/elements/RhythmGameSpriteElement.h"

#include "engine/render/Mesh.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"

namespace lumaro {

static constexpr float kDivisionsPerUnit = 3;

namespace {

// One direction of a sprite, with its ends and borders in world units and in the texture.
struct Side {
  float length = 0, startBorder = 0, endBorder = 0;
  float outerStart = 0, innerStart = 0, innerEnd = 1, outerEnd = 1;

  void TakeBorders(float start, float end) {  // the borders shrink if there is too little space
    float room = std::min(1.0f, start + end > 0 ? length / (start + end) : 1);
    startBorder = start * room;
    endBorder = end * room;
  }
  float UvAt(float place) const {
    auto between = [](float from, float to, float at, float size) {
      return size > 0 ? from + (to - from) * at / size : from;
    };
    const float end = length - endBorder;
    if (place < startBorder) return between(outerStart, innerStart, place, startBorder);
    if (place > end) return between(innerEnd, outerEnd, place - end, endBorder);
    return between(innerStart, innerEnd, place - startBorder, end - startBorder);
  }
  std::vector<float> Lines(int count) const {  // evenly spaced lines, and one more at each border
    std::vector<float> lines;
    for (int i = 0; i < count; ++i) lines.push_back(length * static_cast<float>(i) / static_cast<float>(count - 1));
    if (startBorder > 0) lines.push_back(startBorder);
    if (endBorder > 0) lines.push_back(length - endBorder);
    std::ranges::sort(lines);
    return lines;
  }
};

Rect Squared(Rect uv) {
  const float half = std::max(uv.width, uv.height) / 2;
  const Vec2 middle = uv.Center();
  const float left = std::max(middle.x - half, 0.0f), bottom = std::max(middle.y - half, 0.0f);
  return {left, bottom, std::min(middle.x + half, 1.0f) - left, std::min(middle.y + half, 1.0f) - bottom};
}

}  // namespace

void RhythmGameSpriteElement::Initialise(float value) {
  pixelsPerUnit = value;
  auto* renderer = GetComponent<MeshRenderer>();
  if (materialType != RhythmGameMaterialType::None && rhythmGameMaterialProvider)
    renderer->SetSharedMaterial(rhythmGameMaterialProvider->GetMaterial(materialType));
  SetSprite(sprite);
  RefreshColor();
}

void RhythmGameSpriteElement::SetSprite(const Ref<engine::Sprite>& value) {
  sprite = value;
  if (!sprite || !sprite->picture) return;
  block.Set(Property("_MainTex"), sprite->picture);  // not in the material, which is shared with other sprites
  GetComponent<MeshRenderer>()->SetPropertyBlock(block);
}

float RhythmGameSpriteElement::GetHeightForWidth(float width) const {
  return sprite ? sprite->pixels.height / sprite->pixels.width * width : 0;
}
float RhythmGameSpriteElement::GetWidthForHeight(float height) const {
  return sprite ? sprite->pixels.width / sprite->pixels.height * height : 0;
}

void RhythmGameSpriteElement::Create(float width, float height) {
  Side across{.length = width}, along{.length = height};
  if (sprite) {
    const SpriteBorder& border = sprite->border;
    const bool sliced = border.bottom > 0 && border.top > 0;
    const Rect outer = forceSquareUVs ? Squared(sprite->OuterUv()) : sprite->OuterUv(),
               inner = sliced ? sprite->InnerUv() : outer;
    across = {width, 0, 0, outer.x, inner.x, inner.Max().x, outer.Max().x};
    along = {height, 0, 0, outer.y, inner.y, inner.Max().y, outer.Max().y};
    if (sliced) {
      across.TakeBorders(border.left / pixelsPerUnit, border.right / pixelsPerUnit);
      along.TakeBorders(border.bottom / pixelsPerUnit, border.top / pixelsPerUnit);
    }
  }
  const int divisions = static_cast<int>(std::lrint(height * kDivisionsPerUnit));
  const std::vector<float> columns = across.Lines(2), rows = along.Lines(std::max(2, divisions));
  std::vector<Vec3> vertices;
  std::vector<Vec4> uv;
  std::vector<int> triangles;
  const int perRow = static_cast<int>(columns.size());
  for (std::size_t row = 0; row < rows.size(); ++row)
    for (std::size_t column = 0; column < columns.size(); ++column) {
      const int at = static_cast<int>(vertices.size());
      vertices.push_back({columns[column] - width / 2, 0, rows[row] - height / 2});
      uv.push_back({across.UvAt(columns[column]), along.UvAt(rows[row]), 0, 0});
      if (row > 0 && column > 0)
        triangles.insert(triangles.end(), {at - perRow - 1, at - 1, at - perRow, at - perRow, at - 1, at});
    }
  auto* holder = GetComponent<MeshHolder>();
  if (!holder->SharedMesh()) holder->SetOwnMesh(Mesh::Create("Sprite"));
  Mesh& mesh = *holder->OwnMesh();
  mesh.Clear();
  mesh.SetVertices(vertices);
  mesh.SetUv(0, uv);
  mesh.SetTriangles(triangles);
  mesh.RecalculateBounds();
}

void RhythmGameSpriteElement::SetTint(Color value) {
  tint = value;
  RefreshColor();
}

void RhythmGameSpriteElement::SetAlpha(float value) {
  alpha = value;
  RefreshColor();
}

void RhythmGameSpriteElement::RefreshColor() {
  static const PropertyId kColor = Property("_Color");
  constexpr float kLeastVisible = 0.5f / 255;
  const Color color{tint.r, tint.g, tint.b, tint.a * alpha};
  block.Set(kColor, color);
  auto* renderer = GetComponent<MeshRenderer>();
  renderer->SetPropertyBlock(block);
  renderer->SetEnabled(color.a >= kLeastVisible);  // to draw a transparent sprite takes as long as a visible one
}

}  // namespace lumaro
