#pragma once

namespace lumaro {

// Throws, naming the file, when a database that ships with the game is missing or is not as it was packed. Read as it
// is, it would count as empty, and a new player would be saved without a song.
void CheckShippedContent();

}  // namespace lumaro
