#pragma once
#include "engine/render/MeshRenderer.h"

namespace lumaro {

namespace shaders {

// Marks objects that are drawn in one batch although their light probes differ.
class LightProbeInstancingParams final : public Component {
 public:
  using Needs = MeshRenderer;
  using Authored = Fields<Component>;
};

}  // namespace shaders

}  // namespace lumaro
