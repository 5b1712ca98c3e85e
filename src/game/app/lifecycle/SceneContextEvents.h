#pragma once

namespace lumaro {

// These events are dispatched in the context of a game scene: the front end or a song.
struct ContextDisabledEvent {};  // the scene will be hidden or destroyed
struct ContextEnabledEvent {};   // the front end is visible again after a song

struct SessionFinished_Event {};  // dispatched in the session's context before any of its services is destroyed

}  // namespace lumaro
