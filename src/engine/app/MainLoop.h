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

 private:
  void ReadEvents();
  void WaitForNextFrame();
  double SecondsPerFrame() const;

  Display* display;
  bool paused = false;  // the app is in the background: no frames
  double nextFrame = 0;
  int verticalSync = -1;  // as the display has been told; -1: not yet
};

}  // namespace engine
