#pragma once

namespace lumaro {

struct GKIDLoginChangedEvent {
  bool loggedIn = false;  // with an account of the game's company
};

}  // namespace lumaro
