#pragma once
#include "art/LightBox.h"
#include "art/Outline.h"

namespace lumaro {

// The shape of a light box's figure, around the point where it stands. Down is positive, and a figure is about two to
// three units wide.
Outline OutlineOf(LightBox::Figure figure);

}  // namespace lumaro
