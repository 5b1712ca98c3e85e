#pragma once
#include <string>
#include <vector>

namespace lumaro {

// Finds texts on the screen that do not fit. A text must stay within its frame (the nearest button, chip, row or sheet
// around it) and within the window, must be brighter or darker than its frame, and must not lie on another text.
// Translated texts must not be cut off, and no word may be broken. Names of players and songs may be cut off.
struct TextCheck {
  static std::vector<std::string> Faults();  // "SettingsDialog/Sheet/Title: 'Einstellungen' leaves its frame"
};

}  // namespace lumaro
