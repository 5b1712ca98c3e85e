/*
 * Takes a screenshot in two stages: TakeScreenShot stops the game's time and starts a coroutine,
 * which at the end of the frame reads the pixels, brings them to the wanted size and hands them to
 * the callback. A camera is drawn into a temporary target; the screen is read as it is or drawn
 * again larger. The optional timeScaleBefore is both the saved time scale and the sign that a
 * screenshot is in progress. The static functions for scaling and saving pictures do not touch
 * that state.
 */
#include "game/componentlibrary/props/ScreenshotHelper.h"

#include "core/storage/Files.h"
#include "engine/app/EngineClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Graphics.h"
#include "engine/render/KeptPicture.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Screen.h"

namespace lumaro {

// For a usual side of 64, a wanted 0 gives 64 and a wanted 5000 gives 4096.
static int SideOr(int wanted, int usual) {
  return std::clamp(wanted < 1 ? usual : wanted, 1, ScreenshotHelper::kLargestSide);
}

// Reads the pixels of the target. Null: of the screen.
static Ref<Texture2D> ReadTarget(const Ref<RenderTexture>& target, int width, int height) {
  Ref<Texture2D> picture = Texture2D::Create(width, height);
  // ReadPixels reads from the active target, so it is switched for the read and put back for
  // whoever draws next.
  const Ref<RenderTexture> before = Graphics::ActiveTarget();
  Graphics::SetActiveTarget(target);
  Graphics::ReadPixels(*picture, {0, 0, static_cast<float>(width), static_cast<float>(height)});
  Graphics::SetActiveTarget(before);
  picture->Apply();
  return picture;
}

// Returns how much larger than the screen the picture is drawn. The rest of the way to the wanted size, it is scaled.
static int SizeFactor(int width, int height) {
  int factor = 1;
  // The width needs no check against the limit, since SideOr has already limited the wanted one;
  // the height can overshoot the wanted one and does. A 32x64 screen and a wanted 64x128 give 2,
  // as a factor of 3 would be 96 wide. A wanted 16x64 gives 1.
  while ((factor + 1) * Screen::Width() <= width && factor * Screen::Height() < height &&
         (factor + 1) * Screen::Height() <= ScreenshotHelper::kLargestSide)
    ++factor;
  return factor;
}

// Draws the frame again with more pixels, because an enlarged picture would be blurred.
static Ref<Texture2D> ReadScreen(int factor) {
  const int width = Screen::Width(), height = Screen::Height();
  // The finished frame is still there, so nothing has to be drawn again.
  if (factor == 1) return ReadTarget(nullptr, width, height);
  const auto draw = [](int pixelsAcross, int pixelsUp) {
    Screen::SetResolution(pixelsAcross, pixelsUp, Screen::IsFullScreen());
    KeptPicture::Current().isDue = true;
    FrameLoop::Draw();
  };
  draw(width * factor, height * factor);
  // Has to be read between the two draws. The size is asked of the screen again instead of
  // computed; if it differs from the wanted one, Capture scales the picture.
  const Ref<Texture2D> picture = ReadTarget(nullptr, Screen::Width(), Screen::Height());
  // Puts back the old resolution and draws once more, so that the large frame does not stay on the
  // screen.
  draw(width, height);
  return picture;
}

ScreenshotHelper* ScreenshotHelper::Create() {
  return SceneObject::Create("ScreenshotHelper")->AddComponent<ScreenshotHelper>();
}

void ScreenshotHelper::TakeScreenShot(const Ref<Camera>& camera, int width, int height, Taken callback) {
  // A second request is refused and its callback is not called.
  if (timeScaleBefore)
    return Logger::Error(0, "ScreenshotHelper.TakeScreenShot - Only one screenshot can be taken at a time!");
  timeScaleBefore = EngineClock::Current().timeScale;
  EngineClock::Current().timeScale = 0;
  // The sizes are settled now, so a side below 1 means the screen's size at the time of the
  // request.
  StartCoroutine(
      Capture(camera, SideOr(width, Screen::Width()), SideOr(height, Screen::Height()), std::move(callback)));
}

Task<> ScreenshotHelper::Capture(Ref<Camera> camera, int width, int height, Taken callback) {
  // Waits until the frame is drawn, because ReadScreen may read its pixels directly.
  co_await EndOfFrame();
  if (!timeScaleBefore) co_return;  // the helper was destroyed while it waited
  // Comes before the callback, so that the callback finds time running and can ask for the next
  // screenshot.
  EndCapture();
  Ref<Texture2D> picture = camera ? RenderCamera(*camera, width, height) : ReadScreen(SizeFactor(width, height));
  if (picture->Width() != width || picture->Height() != height) picture = ScaleTexture(*picture, width, height);
  if (callback) callback(picture);
}

void ScreenshotHelper::EndCapture() {
  // Does nothing when no screenshot is in progress, so destroying an idle helper leaves the
  // current time scale alone.
  if (timeScaleBefore) EngineClock::Current().timeScale = *timeScaleBefore;
  timeScaleBefore.reset();
}

Ref<Texture2D> ScreenshotHelper::RenderCamera(Camera& camera, int width, int height) {
  const Ref<RenderTexture> target = RenderTexture::Temporary(width, height, /*depthBits=*/32);
  const Ref<RenderTexture> before = std::exchange(camera.targetTexture, target);
  camera.Render();
  // The camera gets its own target back before anything else uses it.
  camera.targetTexture = before;
  Ref<Texture2D> picture = ReadTarget(target, width, height);
  // Released only after ReadTarget has copied the pixels out.
  RenderTexture::ReleaseTemporary(target);
  return picture;
}

Ref<Texture2D> ScreenshotHelper::ScaleTexture(const Texture2D& source, int targetWidth, int targetHeight) {
  // Expects a share from 0 to 1; a larger one would spill into the next channel when the bytes are
  // joined. A share of 0.5 becomes 128.
  auto byte = [](float share) { return static_cast<std::uint32_t>(std::lround(share * 255)); };
  // Samples at the middle of each pixel: of 4 pixels, the first is at 0.125 and the last at 0.875.
  auto middleOf = [](int pixel, int of) { return (static_cast<float>(pixel) + 0.5f) / static_cast<float>(of); };
  Ref<Texture2D> scaled = Texture2D::Create(targetWidth, targetHeight, source.Format(), /*mipmaps=*/true);
  auto pixel = scaled->Pixels().begin();
  for (int y = 0; y < targetHeight; ++y) {
    for (int x = 0; x < targetWidth; ++x) {
      // Red is in the lowest byte and alpha in the highest, so opaque red is 0xff0000ff.
      const Color colour = source.Sample(middleOf(x, targetWidth), middleOf(y, targetHeight));
      *pixel++ = byte(colour.r) | byte(colour.g) << 8 | byte(colour.b) << 16 | byte(colour.a) << 24;
    }
  }
  scaled->Apply();
  return scaled;
}

void ScreenshotHelper::ResizeImageFile(const std::string& filename, int width, int height) {
  const std::optional<Bytes> file = ReadFile(filename);
  if (!file) return Logger::Error(0, Concat("ResizeImageFile - ", filename, " does not exist"));
  // The size is a placeholder. The image's own size is read only after Load has succeeded.
  const Ref<Texture2D> image = Texture2D::Create(1, 1);
  if (!image->Load(*file)) return;
  // Overwrites the file that was read. Each side is settled separately, so changing only one of
  // them changes the proportions.
  SaveTextureToPNG(*ScaleTexture(*image, SideOr(width, image->Width()), SideOr(height, image->Height())), filename);
}

void ScreenshotHelper::SaveTextureToPNG(const Texture2D& texture, const std::string& filename) {
  WriteFile(filename, texture.EncodePng());
}

}  // namespace lumaro
