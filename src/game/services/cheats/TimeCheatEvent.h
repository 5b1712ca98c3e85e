#pragma once

namespace lumaro {

// Fired on the event bus when a developer has changed the game's clock.
struct TimeCheatEvent {};

}  // namespace lumaro
