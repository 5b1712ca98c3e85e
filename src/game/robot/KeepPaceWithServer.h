#pragma once

namespace lumaro {

// Makes a game that runs faster than real time wait for the server. Game time stops until the server has answered, so
// the game plays the same on a busy machine. While the game connects or downloads, no frame is faster than real time.
void KeepPaceWithServer();

// The longest time for which one frame waits for answers; a minute by default. A test in which no answer comes can
// shorten it.
inline Static<std::optional<TimeSpan>> PatienceWithServer;

}  // namespace lumaro
