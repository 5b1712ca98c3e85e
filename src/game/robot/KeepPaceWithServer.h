#pragma once

namespace lumaro {

// For a game that runs as fast as it goes: its time stands still until the server has answered, so it plays the same
// however busy the machine is. While it connects or downloads, a frame takes as long as it claims to.
void KeepPaceWithServer();

}  // namespace lumaro
