#pragma once
#include "engine/ui/Graphic.h"
#include "game/ui/widgets/Theme.h"

namespace lumaro {

// Shows how much of something is done. ProgressBar draws it as a bar, Dial as a ring.
class Gauge : public Graphic {
 public:
  float Value() const { return value; }
  void SetValue(float share);                                          // 0 to 1
  void MoveTo(float share, float seconds = Motion::kNumbers.seconds);  // the same with an animation

 private:
  float value = 0;

 public:
  using Authored = Fields<Graphic, &Gauge::value>;
};

}  // namespace lumaro
