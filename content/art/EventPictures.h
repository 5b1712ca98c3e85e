#pragma once
#include "art/Cosmetics.h"

namespace lumaro {

// Creates the banner of each event, such as "event-lanterns", and the item that players collect from notes, such as
// "tile-lanterns". Also the scene of each season, such as "season-tide".
std::vector<ShippedFile> MakeEventFiles();
// Creates a second banner for each event with such an item, "event-lanterns-2". Players download it.
std::vector<ShippedFile> MakeServedEventFiles();

}  // namespace lumaro
