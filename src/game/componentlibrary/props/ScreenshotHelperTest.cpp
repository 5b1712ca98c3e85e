/*
 * Checks the screenshot helper against a real display of 32x64 pixels that needs no window.
 * FrameLoop::Tick runs one frame, which is what lets a waiting screenshot finish. The first test
 * covers the refusal of a second request, the sizes and the return of the time scale; the second
 * covers the larger redraw of the screen.
 */
#include <gtest/gtest.h>

#include "engine/app/EngineClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Display.h"
#include "engine/render/Screen.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"
#include "game/componentlibrary/props/ScreenshotHelper.h"

namespace lumaro {
namespace {

TEST(ScreenshotHelper, TakesOnePictureAtATimeInTheSizeAskedForAndLetsTimeGoOn) {
  // A driver already set in the environment is kept.
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
  const auto display = Display::Open("Test", 32, 64);
  ASSERT_TRUE(display);
  Screen::Tell(*display);
  auto* camera = SceneObject::Create("camera")->AddComponent<Camera>();
  camera->background = {1, 0, 0, 1};
  ScreenshotHelper* helper = ScreenshotHelper::Create();
  std::string taken;
  // Writes size and colour of each picture into one string, so that a missing, extra or misplaced
  // callback shows up.
  const ScreenshotHelper::Taken note{
      helper, [&taken](const Ref<Texture2D>& picture) {
        taken += Concat(
            picture->Width(), "x", picture->Height(), picture->Pixels()[0] == 0xff0000ff ? " red; " : " other; ");
      }};

  helper->TakeScreenShot(camera, 8, 4, note);
  // Refused, as the first request is still waiting; hence no 2x2 in the expected text.
  helper->TakeScreenShot(camera, 2, 2, note);
  EXPECT_EQ(EngineClock::Current().timeScale, 0);
  FrameLoop::Tick(0.01f);
  EXPECT_FALSE(camera->targetTexture);
  // Height 0 becomes the screen's 64. Width 16 is less than the screen's 32, so the frame is not
  // redrawn but scaled down.
  helper->TakeScreenShot(nullptr, 16, 0, note);
  FrameLoop::Tick(0.01f);
  EXPECT_EQ(taken, "8x4 red; 16x64 red; ");
  EXPECT_EQ(EngineClock::Current().timeScale, 1);

  helper->TakeScreenShot(camera, 0, 0, note);
  // Destroys the helper while it waits, so that OnDestroyed has to bring the time scale back.
  DestroyImmediate(helper->Owner());
  EXPECT_EQ(EngineClock::Current().timeScale, 1);
}

TEST(ScreenshotHelper, DrawsALargerPictureOfTheScreenWithItsDetails) {
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
  const auto display = Display::Open("Test", 32, 64);
  ASSERT_TRUE(display);
  Screen::Tell(*display);
  SceneObject* canvas = SceneObject::Create("canvas")->AddComponent<Canvas>()->Owner().get();
  canvas->AddComponent<CanvasScaler>()->referenceResolution = {32, 64};
  auto* sheet = SceneObject::Create("sheet", canvas->Transform())->AddComponent<Image>();
  // Centred on the screen, the sheet reaches from 10.7 to 21.3.
  As<RectTransform>(sheet->Placement())->SetSizeDelta({10.6f, 64});  // its right edge is inside a pixel of the screen
  FrameLoop::Tick(0.01f);

  constexpr std::uint32_t kWhite = 0xffffffff;
  Ref<Texture2D> taken;
  ScreenshotHelper* helper = ScreenshotHelper::Create();
  // Exactly twice the screen, so the factor is 2 and no scaling follows that could mix pixels.
  helper->TakeScreenShot(nullptr, 64, 128, {helper, [&taken](const Ref<Texture2D>& picture) { taken = picture; }});
  FrameLoop::Tick(0.01f);
  ASSERT_TRUE(taken);
  // The middle row of the 128. At double size the sheet reaches from 21.4 to 42.6, which covers
  // the middles of pixels 21 to 42: 22 white ones, and 42 of the background.
  const auto row = taken->Pixels().subspan(64 * 64, 64);
  EXPECT_EQ(std::ranges::count(row, kWhite), 22);
  EXPECT_EQ(std::ranges::count(row, row[0]), 42) << "no pixel is mixed from both";
  EXPECT_EQ(Screen::Width(), 32);
  // Row 32, column 16 is in the middle of the sheet at the normal resolution.
  EXPECT_EQ(display->ReadPixels()[32 * 32 + 16], kWhite) << "the screen shows its own picture again";
}

}  // namespace
}  // namespace lumaro
