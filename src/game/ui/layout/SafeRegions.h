#pragma once
#include <optional>

#include "engine/EngineClasses.h"

namespace lumaro {

// Calculates how much space notches and round corners need at each edge of the screen.
class SafeRegions {
 public:
  struct Insets {
    float left = 0, bottom = 0, right = 0, top = 0;
  };
  // For developers: simulates the notches of another phone.
  static inline Static<std::optional<Insets>> DebugModeSafeRegionInsetsOverride;

  static Insets ViewportSafeRegionInsets();  // fractions of the screen's size
  static Insets ViewportSafeRegionScreenPixelsInsets();
  static Insets GetCanvasSafeRegionInsets(const Canvas& canvas);  // canvas units
};

}  // namespace lumaro
