#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class UIElement : public Component {};  // what the game's widgets have in common

}  // namespace lumaro
