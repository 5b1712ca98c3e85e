#pragma once
#include "model/config.fwd.h"

namespace lumaro {

// The name of a box in the player's language, with the genre of its songs filled in.
std::string GetBoxName(const config::GachaBoxTemplate& box);

}  // namespace lumaro
