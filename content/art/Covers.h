#pragma once
#include "art/LightBox.h"

namespace lumaro {

// Returns the id that the pack builder gives to a song of songs/catalogue.json, such as "kites".
int IdOfSong(std::string_view name);

// Returns the light box of a song. It is the song's cover, and the background of the menus while the song is selected.
// If Covers.cpp lists the song, the box shows a motif from its title. Otherwise the box is random, with the song's id
// as its seed.
LightBox CoverOfSong(int songId, const Papers& papers);

}  // namespace lumaro
