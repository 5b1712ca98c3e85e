#pragma once

namespace lumaro {

// Throws an Error with the name of a file of the installation that is missing or damaged. Without this check, a
// database would count as empty, and a new player’s profile would be saved without a song.
void CheckShippedContent();

}  // namespace lumaro
