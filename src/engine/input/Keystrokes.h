#pragma once
#include "engine/input/Keyboard.h"

namespace engine {

// A key that was pressed, or text that was typed.
struct Keystroke {
  std::optional<Key> key;
  std::string text;
};

// Returns the keystrokes of this frame, in their order, for the field that is being edited.
// A second call in the same frame returns none.
std::vector<Keystroke> TakeKeystrokes();
// The text that an input method has not finished yet, such as the last syllable of a Korean word. The field shows it at
// its caret.
const std::string& ComposedText();
void TellComposed(std::string_view text);  // called by the device or a test
bool IsAnyKeyPressed();                    // in this frame; also for text without a key, as from an input method
// Hides that a key went down in this frame, because the text field has used it.
void UseUp(Key key);

}  // namespace engine
