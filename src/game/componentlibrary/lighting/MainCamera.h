#pragma once
#include "engine/render/Camera.h"

namespace lumaro {

// Returns the main camera if it shows the scene. A main camera without perspective shows menus; then this returns null.
inline Camera* PerspectiveMainCamera() {
  Camera* main = Camera::Main();
  return main && !main->orthographic ? main : nullptr;
}

}  // namespace lumaro
