#pragma once
#include "core/math/Vec.h"
#include "engine/EngineClasses.h"

namespace engine {

// The game's window and its OpenGL context. There is at most one. SDL_VIDEODRIVER=offscreen draws the same pictures
// without a screen. Without a display the game runs, but draws nothing.
//   auto display = Display::Open("Lumaro", 540, 1170);
//   while (running) { FrameLoop::Tick(seconds); display->Present(); }      cameras draw inside Tick, at Turn::Drawing
// This class does not read the window's events. MainLoop and TouchDevice do.
class Display final {
 public:
  // Returns null, with a warning, if OpenGL is not available.
  static std::unique_ptr<Display> Open(const std::string& title, int width, int height);
  static Display* Current();
  ~Display();

  int Width() const { return width; }  // of the picture, in pixels
  int Height() const { return height; }
  Vec2 WindowSize() const;  // in the units of touches and of the mouse
  // Sets the size of the picture, which is scaled to the window; 0: the window's size.
  void SetResolution(int width, int height);
  void SetSamples(int samples);  // samples for each pixel, for smooth edges; 0 or 1: none
  void SetFullScreen(bool on);
  void SetIcon(const Texture2D& icon);  // the desktop shows it beside the window's name
  void Raise();                         // restores a minimised window and brings it to the front
  void SetVerticalSync(int frames);     // 0: no waiting for the screen
  float RefreshRate() const;            // in hertz; 0: unknown
  float Dpi() const;                    // at least 96; 0: unknown

  void Submit();          // lets the graphics chip start to draw, so that Present has to wait less
  bool IsBehind() const;  // the graphics chip is still drawing the picture before the last one
  void Present();         // shows the picture, and adapts to a new size of the window

  // Returns the pixels that were drawn since the last Present: red in the lowest byte, rows from the bottom.
  std::vector<std::uint32_t> ReadPixels() const;
  void SavePng(const std::string& path) const;

  // For when the phone has taken the context away in the background. Everything on the graphics chip is lost then. Each
  // object is sent there again at its next use.
  void RenewContext();
  int ContextNumber() const { return contextNumber; }           // increases with each new context
  unsigned Framebuffer() const { return picture.framebuffer; }  // where the picture is drawn
  unsigned FinishedFramebuffer() const;                         // where the current picture can be read

 private:
  Display() = default;
  // The size 0 means the window's own buffer.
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
  Buffers smooth;  // the picture with one sample for each pixel, if it is drawn with several
};

}  // namespace engine
