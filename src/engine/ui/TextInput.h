#pragma once
#include "core/math/Rect.h"

namespace engine {

// The text input of the window system: accents, input methods, and the keyboard on a phone's screen. It is on only
// while somebody types. Otherwise an input method, such as one for Chinese, would take the keys that play a song.
struct TextInput {
  static void Begin();  // each Begin needs an End
  static void End();
  // An input method shows its suggestions beside this field. In pixels, from the bottom left of the screen.
  static void ShowBeside(const Rect& field);
};

}  // namespace engine
