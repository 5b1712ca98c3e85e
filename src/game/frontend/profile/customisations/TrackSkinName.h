#pragma once
#include "game/text/Lang.h"

namespace lumaro {

// A skin's name in the player's language. A name that has no text "trackskin-name-NAME" is shown as it is.
inline std::string TrackSkinName(const std::string& name) {
  const std::string key = "trackskin-name-" + name;
  return Lang::HasTran(key) ? Lang::Tran(key) : name;
}

}  // namespace lumaro
