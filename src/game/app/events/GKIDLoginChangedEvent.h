#pragma once

namespace lumaro {

struct GKIDLoginChangedEvent {
  bool loggedIn = false;  // with an account of our company
};

}  // namespace lumaro
