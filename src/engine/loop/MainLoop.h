#pragma once

namespace engine {

class Display;

// Runs the app in real time: reads the window's events, and passes each frame the time since the last one. Tests do not
// use it. They call FrameLoop::Tick.
class MainLoop final {
 public:
  explicit MainLoop(Display* display) : display(display) {}  // nullptr: draws nothing
  // Returns after Application::Quit, when the window was closed, or when the system asked the program to end, for
  // example with Ctrl+C. All objects in the scenes have been destroyed then.
  // isPlayed: a person plays, maybe also on another device. So after the machine has slept, the game stays paused until
  // a key, a click, a finger or the focus shows that the player is back.
  void Run(bool isPlayed = false);
  // Runs without a user, as fast as possible. In the game's time, each frame takes secondsPerFrame.
  void RunAhead(float secondsPerFrame);
  static void AskToRaiseWindow();  // any thread may call it, also in a signal handler
  // Called when the player closes the window. If it returns true, the window stays open, and a song pauses.
  static inline Static<Func<bool>> KeepsWindowOpen;

 private:
  void EndSleep();
  void ReadEvents();
  static void CloseWindow();
  void Show();
  void ShowAlone();
  void RestUntil(double time);
  void ReadTouchesUntil(double time);
  double SecondsPerFrame() const;

  Display* display;
  std::uint16_t modifiers = 0;   // SDL's flags for Ctrl, Alt and the like at the last key
  bool paused = false;           // the app is in the background, and no frames run
  bool isAlone = false;          // paused after a sleep of the machine, until the player is back
  std::uint32_t aloneSince = 0;  // in SDL's time, in milliseconds
  int shownAlone = -1;           // the number of the kept picture that was drawn meanwhile
  double nextPicture = 0;
  int unchangedFrames = 0;  // a screen that rests for longer is updated only in every second frame
  int changedFrames = 0;    // two in a row are an animation, and end the rest; a single one does not
  int verticalSync = -1;    // the value that the display has now; -1: not set yet
  int sleepTimeout = -2;    // the value that the system has now
};

}  // namespace engine
