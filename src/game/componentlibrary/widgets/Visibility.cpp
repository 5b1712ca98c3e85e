#include "game/componentlibrary/widgets/Visibility.h"

#include "engine/ui/Canvas.h"
#include "game/app/GameObjectUtils.h"

namespace lumaro {

void ParentHider::OnUpdate() {
  const bool any =
      std::ranges::any_of(ToMonitor, [](const Ref<SceneObject>& object) { return object && object->ActiveSelf(); });
  if (std::exchange(isToggledOn, any) != any) SetAllActive(any, ToToggle);
}

static bool Overlap(const RectTransform& one, const RectTransform& other) {
  const std::array<Vec3, 4> a = one.WorldCorners(), b = other.WorldCorners();
  return a[0].x < b[2].x && b[0].x < a[2].x && a[0].y < b[2].y && b[0].y < a[2].y;
}

void VisibilityEnabler::OnUpdate() {
  const Canvas* canvas = maskRect ? nullptr : CanvasOf(*this);
  const RectTransform* window = canvas ? As<RectTransform>(canvas->RootCanvas()->Placement()) : maskRect.get();
  const bool visible = !window || Overlap(*As<RectTransform>(Placement()), *window);
  if (std::exchange(wasVisible, visible) != visible) SetAllActive(visible, objectsToEnable);
}

}  // namespace lumaro
