#include "engine/ui/CanvasScaler.h"

namespace engine {

float CanvasScaler::ScaleFor(Vec2 pixels) const {
  if (referenceResolution.x <= 0 || referenceResolution.y <= 0) return 1;
  if (match < 0) return std::min(pixels.x / referenceResolution.x, pixels.y / referenceResolution.y);
  return std::pow(pixels.x / referenceResolution.x, 1 - match) * std::pow(pixels.y / referenceResolution.y, match);
}

}  // namespace engine
