#pragma once

namespace lumaro {

// Fire this to open the season's dialog in front of the home screen, from any tab.
struct ShowSeasonEvent {};

}  // namespace lumaro
