#pragma once
#include "model/config/boxes.fwd.h"

namespace lumaro {

// Returns the name of a box in the player's language. The name contains the genre of the box's songs.
std::string GetBoxName(const config::GachaBoxTemplate& box);

}  // namespace lumaro
