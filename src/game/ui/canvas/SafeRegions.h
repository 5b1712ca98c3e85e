#pragma once
#include <optional>

#include "engine/EngineClasses.h"

namespace lumaro {

// What notches and round corners take from each edge of the screen.
class SafeRegions {
 public:
  struct Insets {
    float left = 0, bottom = 0, right = 0, top = 0;
  };
  static inline Static<std::optional<Insets>> DebugModeSafeRegionInsetsOverride;  // to try another phone's

  static Insets ViewportSafeRegionInsets();  // in shares of the screen
  static Insets ViewportSafeRegionScreenPixelsInsets();
  static Insets GetCanvasSafeRegionInsets(const Canvas& canvas);  // in its units
};

}  // namespace lumaro
