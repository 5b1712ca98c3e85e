#pragma once

namespace lumaro {

// On the event bus: a developer has moved the game's clock.
struct TimeCheatEvent {};

}  // namespace lumaro
