#pragma once

namespace engine {

class Display;

// The app in real time: takes what the window reports, and gives each frame the time that has passed since the last.
// Tests have no need of it: they step time with FrameLoop::Tick.
class MainLoop final {
 public:
  explicit MainLoop(Display* display) : display(display) {}  // none: nothing is seen, all else runs
  // Until Application::Quit, or until the window is closed. Everything in the scenes has ended then.
  void Run();
  // The same without anybody watching: as fast as it goes, while each frame takes so long by the game's clock.
  void RunAhead(float secondsPerFrame);
  static void AskToRaiseWindow();  // from any thread

 private:
  void ReadEvents();
  void Show();
  void ReadTouchesUntil(double time);
  double SecondsPerFrame() const;

  Display* display;
  bool paused = false;  // the app is in the background: no frames
  double nextPicture = 0;
  int verticalSync = -1;  // as the display has been told; -1: not yet
  int sleepTimeout = -2;  // as the system has been told
};

}  // namespace engine
