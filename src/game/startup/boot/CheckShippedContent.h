#pragma once

namespace lumaro {

// Throws an Error with the file's name when a database of the installation is missing or damaged. Without this check it
// would count as empty, and a new player's profile would be saved without a song.
void CheckShippedContent();

}  // namespace lumaro
