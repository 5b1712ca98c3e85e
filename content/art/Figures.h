#pragma once
#include "art/LightBox.h"
#include "art/Outline.h"

namespace lumaro {

// Returns the outline of a light box's figure. The origin is the point where the figure stands, and y points down.
// Figures are two to three units wide.
Outline OutlineOf(LightBox::Figure figure);

}  // namespace lumaro
