#pragma once

namespace engine {

// clang-format off
enum class Key {
  Back, Enter, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, F1, F2, F3, F4, F5,
  A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
  Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
  Ctrl, Shift, Alt, BackQuote
};
// clang-format on

// The state of the keys, and the typed text. "Back" is the phone's back key, and Escape on a desktop.
class Keyboard {
 public:
  static bool WentDown(Key key);  // in this frame; true again and again while the key is held
  static bool WentUp(Key key);
  static bool IsDown(Key key);
  static const std::string& Written();  // the text of this frame, after accents and input methods
  static void ForgetWritten();          // removes this frame's text, if a key was used as a command

  // Called by the device or a test. The change is visible in the next frame.
  static void Tell(Key key, bool down);
  static void TellWritten(std::string_view text);

 private:
  friend class FrameLoop;
  static void BeginFrame();
};

}  // namespace engine
