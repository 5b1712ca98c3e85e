#pragma once
#include "engine/render/Camera.h"

namespace lumaro {

// The one that sees the scene; a main camera without perspective shows menus.
inline Camera* PerspectiveMainCamera() {
  Camera* main = Camera::Main();
  return main && !main->orthographic ? main : nullptr;
}

}  // namespace lumaro
