/*
 * Projects a world point to the screen through the camera of the notes. An overlay canvas takes
 * this result as it is; others need it moved onto their plane.
 */
#include "game/rhythmgame/track/RhythmGameAsset.h"

#include "engine/ui/Canvas.h"

namespace lumaro {

Vec3 RhythmGameAsset::WorldToUISpace(const Canvas& parentCanvas, Vec3 worldPos) const {
  Vec3 screenPoint = interactionCamera->WorldToScreenPoint(worldPos);
  if (parentCanvas.Mode() == CanvasMode::Overlay) return screenPoint;
  auto& rect = *static_cast<RectTransform*>(parentCanvas.Placement());
  // If the screen point has no local position, the origin of the rect is used.
  return rect.TransformPoint(ScreenPointToLocal(rect, screenPoint.xy(), parentCanvas.ViewCamera()).value_or(Vec2()));
}

}  // namespace lumaro
