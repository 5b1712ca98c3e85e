#include "game/ui/layout/SafeRegions.h"

#include "engine/render/Screen.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace lumaro {

static SafeRegions::Insets Scaled(const SafeRegions::Insets& insets, Vec2 size) {
  return {insets.left * size.x, insets.bottom * size.y, insets.right * size.x, insets.top * size.y};
}

SafeRegions::Insets SafeRegions::ViewportSafeRegionInsets() {
  if (*DebugModeSafeRegionInsetsOverride) return **DebugModeSafeRegionInsetsOverride;
  Rect safe = Screen::SafeArea();
  auto width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  return {
      safe.x / width, safe.y / height, (width - safe.x - safe.width) / width, (height - safe.y - safe.height) / height};
}

SafeRegions::Insets SafeRegions::ViewportSafeRegionScreenPixelsInsets() {
  return Scaled(ViewportSafeRegionInsets(), Vec2(Screen::Width(), Screen::Height()));
}

SafeRegions::Insets SafeRegions::GetCanvasSafeRegionInsets(const Canvas& canvas) {
  return Scaled(ViewportSafeRegionInsets(), As<RectTransform>(canvas.Placement())->Rect().Size());
}

}  // namespace lumaro
