#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class UIElement : public Component {};  // the base of the game's widgets

}  // namespace lumaro
