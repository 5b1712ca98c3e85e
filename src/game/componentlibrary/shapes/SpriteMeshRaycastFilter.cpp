#include "game/componentlibrary/shapes/SpriteMeshRaycastFilter.h"

#include "engine/render/Texture2D.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

static constexpr float kVisibleAlpha = 0.1f;

bool SpriteMeshRaycastFilter::IsHit(Vec2 screenPoint, const Ref<Camera>& camera) {
  const auto* image = GetComponent<Image>();
  const auto* picture = image && image->Picture() ? As<Texture2D>(image->Picture()->picture.get()) : nullptr;
  if (!picture) return false;
  const RectTransform& area = *As<RectTransform>(Placement());
  const std::optional<Vec2> local = ScreenPointToLocal(area, screenPoint, camera);
  if (!local) return false;
  const Rect uv = image->Picture()->OuterUv();
  const Vec2 point = uv.Min() + ShareIn(area.Rect(), *local) * uv.Size();
  return picture->Sample(point.x, point.y).a >= kVisibleAlpha;
}

}  // namespace lumaro
