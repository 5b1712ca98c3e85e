#pragma once
#include "core/geometry/Color.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class LightType { Spot = 0, Directional = 1, Point = 2 };

// A lamp of a scene. Shaders that read uLamps are lit by it; those of the song bring their light with them.
class Light final : public Component {
 public:
  LightType type = LightType::Point;
  Color color;
  float intensity = 1;
  static const std::vector<Light*>& Active();  // as they were switched on
  ~Light() override;
  void OnEnabled() override;
  void OnDisabled() override;
  using Authored = Fields<Component, &Light::type, &Light::color, &Light::intensity>;
};

}  // namespace engine
