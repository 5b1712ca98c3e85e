#pragma once
#include "art/Cosmetics.h"

namespace lumaro {

// The banner of each event, "event-lanterns", and what its notes carry, "tile-lanterns".
std::vector<ShippedFile> MakeEventFiles();
// A second banner for each event whose notes carry something, "event-lanterns-2". Players download it.
std::vector<ShippedFile> MakeServedEventFiles();

}  // namespace lumaro
