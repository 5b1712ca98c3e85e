#pragma once
#include "core/geometry/Color.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class LightType { Spot = 0, Directional = 1, Point = 2 };

// A lamp of a scene. It tells its colour to whoever asks; the game's own shaders bring their light with them.
class Light final : public Component {
 public:
  LightType type = LightType::Point;
  Color color;
  float intensity = 1;
  using Authored = Fields<Component, &Light::type, &Light::color, &Light::intensity>;
};

}  // namespace engine
