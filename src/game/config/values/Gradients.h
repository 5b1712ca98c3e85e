#pragma once
#include "engine/render/Gradient.h"
#include "model/config.fwd.h"

namespace lumaro {

// A gradient as content writes it, at most eight keys of each kind; the last one always counts.
Gradient ToGradient(const config::GradientTO& content, bool reverseGradient = false);
Gradient ToGradient(const config::CompactGradientTO& content, bool reverseGradient = false);

}  // namespace lumaro
