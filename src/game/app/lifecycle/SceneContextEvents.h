#pragma once

namespace lumaro {

// Told in the container of a game scene, the front end or a song.
struct ContextDisabledEvent {};  // just before it is hidden or destroyed
struct ContextEnabledEvent {};   // the front end is back after a song

struct SessionFinished_Event {};  // told in the session's container, before anything of it is destroyed

}  // namespace lumaro
