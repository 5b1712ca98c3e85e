#pragma once
#include <string>
#include <vector>

namespace lumaro {

// Finds pieces on the screen that do not agree: a bar that is not as long as the number beside it says, bars of a
// difficulty that is not that of the song, a counter that does not show what the player has, a row that is narrower
// than its list, and a frame without its picture.
struct AgreementCheck {
  static std::vector<std::string>
  Faults();  // "SeasonDialog/Frame/Page/Progress/Bar shows 20 %, but '5 / 10' is beside it"
};

}  // namespace lumaro
