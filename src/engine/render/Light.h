#pragma once
#include "core/math/Color.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class LightType { Spot = 0, Directional = 1, Point = 2 };

// A light of a scene. It affects only shaders that read uLamps. The song's shaders have their own light.
class Light final : public Component {
 public:
  LightType type = LightType::Point;
  Color color;
  float intensity = 1;
  static const std::vector<Light*>& Active();  // in the order in which they were enabled
  ~Light() override;
  void OnEnabled() override;
  void OnDisabled() override;
  using Authored = Fields<Component, &Light::type, &Light::color, &Light::intensity>;
};

}  // namespace engine
