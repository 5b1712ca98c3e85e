#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

namespace pbr {

enum class DebugMode { Normals, Diffuse, Specular, Smoothness, Metallic, Tint, EmissiveMask, Oclussion };
inline constexpr int kDebugModes = 8;

// Switches between debug views on a phone. A tap shows the next view. A long press turns the views on or off.
class PBRDebugModeToggle final : public Component {
 public:
  void OnUpdate() override;
  using Authored = Fields<Component>;

 private:
  static void NextView();

  bool wasDown = false;
  double downSince = 0;  // seconds
};

}  // namespace pbr

}  // namespace lumaro
