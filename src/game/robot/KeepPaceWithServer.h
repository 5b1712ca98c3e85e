#pragma once

namespace lumaro {

// Makes a game that runs faster than real time wait for the server. Game time stops until the server has answered, so
// the game plays the same on a busy machine. While the game connects or downloads, each frame takes real time.
void KeepPaceWithServer();

}  // namespace lumaro
