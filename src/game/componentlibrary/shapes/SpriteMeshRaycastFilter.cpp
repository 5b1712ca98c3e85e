#include "game/componentlibrary/shapes/SpriteMeshRaycastFilter.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

static bool IsInside(Vec2 point, Vec2 a, Vec2 b, Vec2 c) {
  auto side = [point](Vec2 from, Vec2 to) { return Cross(to - from, point - from).z; };
  const auto [least, most] = std::minmax({side(a, b), side(b, c), side(c, a)});
  return least >= 0 || most <= 0;
}

bool SpriteMeshRaycastFilter::IsHit(Vec2 screenPoint, const Ref<Camera>& camera) {
  const auto* image = GetComponent<Image>();
  if (!image || !image->Picture()) return false;
  const RectTransform& area = *As<RectTransform>(Placement());
  const std::optional<Vec2> local = ScreenPointToLocal(area, screenPoint, camera);
  if (!local) return false;
  const Sprite& sprite = *image->Picture();
  const Vec2 point = (ShareIn(area.Rect(), *local) - sprite.pivot) * sprite.pixels.Size() * (1 / sprite.pixelsPerUnit);
  const auto corners = sprite.Outline();
  const auto triangles = sprite.OutlineTriangles();
  for (std::size_t i = 0; i + 2 < triangles.size(); i += 3)
    if (IsInside(point, corners[triangles[i]], corners[triangles[i + 1]], corners[triangles[i + 2]])) return true;
  return false;
}

}  // namespace lumaro
