#pragma once
#include "art/Cosmetics.h"

namespace lumaro {

// The banner of each event, "event-lanterns", and what its notes carry, "tile-lanterns".
std::vector<ShippedFile> MakeEventFiles();

}  // namespace lumaro
