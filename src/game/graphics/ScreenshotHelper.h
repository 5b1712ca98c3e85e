#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

// Takes one screenshot at a time, of a camera or of the whole screen, while the game's time stands still.
class ScreenshotHelper final : public Component {
 public:
  static constexpr int kLargestSide = 4096;  // pixels; a larger request is cut down to it
  using Taken = Callback<Ref<Texture2D>>;

  static ScreenshotHelper* Create();
  // No camera: the whole screen. A side below 1 is the screen's. The texture is the caller's.
  void TakeScreenShot(const Ref<Camera>& camera, int width, int height, Taken callback);
  // What the camera sees now, in that size.
  static Ref<Texture2D> RenderCamera(Camera& camera, int width, int height);

  static Ref<Texture2D> ScaleTexture(const Texture2D& source, int targetWidth, int targetHeight);
  static void ResizeImageFile(const std::string& filename, int width, int height);  // a side below 1 stays as it is
  static void SaveTextureToPNG(const Texture2D& texture, const std::string& filename);

  void OnDestroyed() override { EndCapture(); }
  using Authored = Fields<Component>;

 private:
  Task<> Capture(Ref<Camera> camera, int width, int height, Taken callback);
  void EndCapture();

  std::optional<float> timeScaleBefore;  // set while a screenshot is in progress
};

}  // namespace lumaro
