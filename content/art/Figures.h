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
// How far a point of the figure is from its place when only a little wind moves it. `point` is a share of the figure's
// size, from its bottom left, and `turn` rises by 1 with each swing. The result is a share of its height.
Vec2 MovedByWind(LightBox::Figure figure, Vec2 point, float turn);

}  // namespace lumaro
