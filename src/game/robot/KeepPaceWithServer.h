#pragma once

namespace lumaro {

// For a game that runs as fast as it goes: while it waits for its server, a frame takes as long as it claims to.
// Otherwise all patience would be used up before the first answer has come.
void KeepPaceWithServer();

}  // namespace lumaro
