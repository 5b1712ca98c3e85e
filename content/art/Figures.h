#pragma once
#include "art/LightBox.h"
#include "art/Outline.h"

namespace lumaro {

// Returns the outline of a light box's figure. The origin is the point where the figure stands, and y points down.
// Figures are two to three units wide.
Outline OutlineOf(LightBox::Figure figure);

// How a figure moves. Lengths are shares of its size.
struct Gesture {
  float lean = 0;     // to each side
  float stretch = 0;  // in height
  float squeeze = 0;  // in width: wings that flap
  float drift = 0;    // to each side
  bool flies = false;
};
Gesture GestureOf(LightBox::Figure figure);

}  // namespace lumaro
