#pragma once
#include "game/text/Lang.h"

namespace lumaro {

// Returns a skin's name in the player's language. If the text "trackskin-name-NAME" does not exist, returns `name`.
inline std::string TrackSkinName(const std::string& name) {
  const std::string key = "trackskin-name-" + name;
  return Lang::HasTran(key) ? Lang::Tran(key) : name;
}

}  // namespace lumaro
