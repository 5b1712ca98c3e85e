#pragma once
#include "model/scaling.fwd.h"

namespace lumaro {

// Sets in the engine what one record of a quality level asks for. Kinds that the engine does not know are left to
// others.
void ApplyQualityModule(const scaling::ScalingModule& module);

}  // namespace lumaro
