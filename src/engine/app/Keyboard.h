#pragma once

namespace engine {

enum class Key { Back, Enter, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, F1, F2, F3, F4, F5 };

// The keys, and what is written with them. "Back" is the phone's back key, on a desktop Escape.
class Keyboard {
 public:
  static bool WentDown(Key key);  // in this frame; again while it is held
  static bool WentUp(Key key);
  static bool IsDown(Key key);
  static const std::string& Written();  // in this frame, with accents and input methods applied

  // By the device, or a test; seen in the next frame.
  static void Tell(Key key, bool down);
  static void TellWritten(std::string_view text);

 private:
  friend class FrameLoop;
  static void BeginFrame();
};

}  // namespace engine
