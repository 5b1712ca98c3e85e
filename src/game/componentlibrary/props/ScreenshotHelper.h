#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

// Takes screenshots of a camera or of the whole screen, one at a time. The game's time stops meanwhile.
class ScreenshotHelper final : public Component {
 public:
  static constexpr int kLargestSide = 4096;  // pixels; larger sizes are reduced to this
  using Taken = Callback<Ref<Texture2D>>;

  static ScreenshotHelper* Create();
  // Without a camera this takes the whole screen. A side below 1 means the screen's own size. The caller owns the
  // texture.
  void TakeScreenShot(const Ref<Camera>& camera, int width, int height, Taken callback);
  // Returns the camera's current picture in this size.
  static Ref<Texture2D> RenderCamera(Camera& camera, int width, int height);

  static Ref<Texture2D> ScaleTexture(const Texture2D& source, int targetWidth, int targetHeight);
  static void ResizeImageFile(const std::string& filename, int width, int height);  // a side below 1 does not change
  static void SaveTextureToPNG(const Texture2D& texture, const std::string& filename);

  void OnDestroyed() override { EndCapture(); }
  using Authored = Fields<Component>;

 private:
  Task<> Capture(Ref<Camera> camera, int width, int height, Taken callback);
  void EndCapture();

  std::optional<float> timeScaleBefore;  // set while a screenshot is being taken
};

}  // namespace lumaro
