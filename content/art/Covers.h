#pragma once
#include "art/LightBox.h"

namespace lumaro {

// The light box of a song: its cover, and the background of the menus while it is selected.
// A song that Covers.cpp lists shows the motif of its title. Any other gets a box by chance, from its id.
LightBox CoverOfSong(int songId, const Papers& papers);

}  // namespace lumaro
