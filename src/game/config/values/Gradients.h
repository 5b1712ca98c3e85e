#pragma once
#include "engine/render/Gradient.h"
#include "model/config/common.fwd.h"

namespace lumaro {

// Converts a gradient from the content. At most eight keys of each kind are used, always including the last one.
Gradient ToGradient(const config::GradientTO& content, bool reverseGradient = false);
Gradient ToGradient(const config::CompactGradientTO& content, bool reverseGradient = false);
Ptr<config::GradientTO> ToTO(const Gradient& gradient);  // the alpha of the colour keys is lost

Ptr<config::CompactGradientTO> ToCompactGradientTO(const Gradient& gradient);

// Returns false when either is null. If only one of them has colour keys, these are not compared; the same holds for
// alpha keys.
bool EqualsCompactGradient(const config::CompactGradientTO* gradientTO, const config::CompactGradientTO* other);
// Compares the keys, not the mode.
bool Compare(const config::GradientTO& gradientA, const config::GradientTO& gradientB);

Gradient CreateBlendGradient(Color color1, Color color2);
// Gives every colour key the hue and saturation of the tint. Each key keeps its own brightness.
Gradient TintGradient(Gradient gradient, Color tint);

struct GradientExtensions {
  // Blends two gradients. t is clamped to 0..1. The result has the keys' times of both gradients, at most eight.
  static Gradient Lerp(const Gradient& a, const Gradient& b, float t);
  // The same, but reuses the memory of `blend`.
  static void Lerp(const Gradient& a, const Gradient& b, float t, Gradient& blend);
};

}  // namespace lumaro
