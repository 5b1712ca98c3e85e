#pragma once

namespace engine {

// Whether the display keeps its picture from frame to frame. Then cameras only draw what has changed, and without a
// change the display need not show anything. The main loop switches it on.
struct KeptPicture {
  static KeptPicture& Current();
  bool isOn = false;
  // Where nearly everything changes in each picture, as in a song, the display draws into the window, and saves copying
  // its own buffer there. The window keeps nothing, so each picture is drawn completely.
  bool isDirect = false;
  bool isDue = true;       // false: this frame draws nothing, because another picture follows soon enough
  bool hasChanged = true;  // since the last Display::Present
  int number = 0;          // increases when the picture was lost, for example with another size
};

}  // namespace engine
