#pragma once
#include "engine/render/Gradient.h"
#include "model/config.fwd.h"

namespace lumaro {

// A gradient as content writes it, at most eight keys of each kind; the last one always counts.
Gradient ToGradient(const config::GradientTO& content, bool reverseGradient = false);
Gradient ToGradient(const config::CompactGradientTO& content, bool reverseGradient = false);
Ptr<config::GradientTO> ToTO(const Gradient& gradient);  // the alpha of the colour keys is dropped

Ptr<config::CompactGradientTO> ToCompactGradientTO(const Gradient& gradient);

// False for none. A kind of keys that one of the two lacks altogether is not compared.
bool EqualsCompactGradient(const config::CompactGradientTO* gradientTO, const config::CompactGradientTO* other);
bool Compare(const config::GradientTO& gradientA, const config::GradientTO& gradientB);  // the same keys, in any mode

Gradient CreateBlendGradient(Color color1, Color color2);
// Every colour key takes the tint's hue and saturation, and keeps its own brightness.
Gradient TintGradient(Gradient gradient, Color tint);

struct GradientExtensions {
  // The blend of two gradients at t, which is clamped to 0..1. It has a key wherever either has one, eight at most.
  static Gradient Lerp(const Gradient& a, const Gradient& b, float t);
  static void Lerp(const Gradient& a, const Gradient& b, float t, Gradient& blend);  // takes no new memory each time
};

}  // namespace lumaro
