#pragma once
#include "core/geometry/Vec.h"

namespace engine {

// The window that the game is seen in, and the graphics context behind it. At most one at a time.
// SDL_VIDEODRIVER=offscreen draws the same pictures without a screen. Without a display nothing is drawn, all else
// runs.
//   auto display = Display::Open("Lumaro", 540, 1170);
//   while (running) { FrameLoop::Tick(seconds); display->Present(); }      cameras draw inside Tick, at Turn::Drawing
// Its window's events are nobody's business here: whoever reads touches polls them.
class Display final {
 public:
  // none, with a warning, where OpenGL cannot be had
  static std::unique_ptr<Display> Open(const std::string& title, int width, int height);
  static Display* Current();
  ~Display();

  int Width() const { return width; }  // pixels of the picture
  int Height() const { return height; }
  Vec2 WindowSize() const;                    // in the units of touches and of the mouse
  void SetResolution(int width, int height);  // of the picture, which is shown scaled; 0: that of the window
  void SetSamples(int samples);               // of each pixel, for smooth edges; 0 or 1: edges are hard
  void SetFullScreen(bool on);
  void Raise();                      // restores a minimised window, and brings it to the front
  void SetVerticalSync(int frames);  // 0: as fast as it goes
  float RefreshRate() const;         // pictures a second; 0: unknown
  float Dpi() const;                 // 0: unknown

  void Submit();          // the graphics chip begins with what has been drawn, so that Present has less to wait for
  bool IsBehind() const;  // it is still at work on the picture before that one
  void Present();         // shows what has been drawn, and takes up a new size of the window

  // What has been drawn since the last Present: red in the lowest byte, rows from the bottom.
  std::vector<std::uint32_t> ReadPixels() const;
  void SavePng(const std::string& path) const;

  // The phone may take the context away while the app is in the background. All that was on the graphics chip is gone
  // then, and goes there again at its next use.
  void RenewContext();
  int ContextNumber() const { return contextNumber; }           // another one for each context
  unsigned Framebuffer() const { return picture.framebuffer; }  // where the picture is drawn
  unsigned FinishedFramebuffer() const;                         // where it can be read as it is by now

 private:
  Display() = default;
  // 0: the window's own
  struct Buffers {
    unsigned framebuffer = 0, color = 0, depth = 0;
  };
  static Buffers MakeBuffers(int width, int height, int samples, bool withDepth);
  static void Free(Buffers& buffers);
  bool MakeContext();
  void FitPicture();

  struct Window;
  std::unique_ptr<Window> window;
  int width = 0, height = 0;
  int wantedWidth = 0, wantedHeight = 0;
  int verticalSync = 1;
  int samples = 1;
  int contextNumber = 0;
  Buffers picture;
  Buffers smooth;  // the picture with one sample for each pixel, where it is drawn with several
};

}  // namespace engine
