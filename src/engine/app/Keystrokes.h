#pragma once
#include "engine/app/Keyboard.h"

namespace engine {

// A key that went down, or text that was typed.
struct Keystroke {
  std::optional<Key> key;
  std::string text;
};

// The keystrokes of this frame in the order in which they came, for the field that is being edited.
// A second call in the same frame returns none.
std::vector<Keystroke> TakeKeystrokes();

}  // namespace engine
