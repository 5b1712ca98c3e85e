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
inline constexpr Key kLastKey = Key::BackQuote;

// The keys, and what is written with them. "Back" is the phone's back key, on a desktop Escape.
class Keyboard {
 public:
  static bool WentDown(Key key);  // in this frame; again while it is held
  static bool WentUp(Key key);
  static bool IsDown(Key key);
  static const std::string& Written();  // in this frame, with accents and input methods applied
  static void ForgetWritten();          // for a key that is a command: no field gets the text of this frame

  // By the device, or a test; seen in the next frame.
  static void Tell(Key key, bool down);
  static void TellWritten(std::string_view text);

 private:
  friend class FrameLoop;
  static void BeginFrame();
};

}  // namespace engine
