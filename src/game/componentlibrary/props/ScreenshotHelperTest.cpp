#include <gtest/gtest.h>

#include "engine/app/EngineClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Display.h"
#include "engine/render/Screen.h"
#include "game/componentlibrary/props/ScreenshotHelper.h"

namespace lumaro {
namespace {

TEST(ScreenshotHelper, TakesOnePictureAtATimeInTheSizeAskedForAndLetsTimeGoOn) {
  setenv("SDL_VIDEODRIVER", "offscreen", /*replace=*/0);
  const auto display = Display::Open("Test", 32, 64);
  ASSERT_TRUE(display);
  Screen::Tell(*display);
  auto* camera = SceneObject::Create("camera")->AddComponent<Camera>();
  camera->background = {1, 0, 0, 1};
  ScreenshotHelper* helper = ScreenshotHelper::Create();
  std::string taken;
  const ScreenshotHelper::Taken note{
      helper, [&taken](const Ref<Texture2D>& picture) {
        taken += Concat(
            picture->Width(), "x", picture->Height(), picture->Pixels()[0] == 0xff0000ff ? " red; " : " other; ");
      }};

  helper->TakeScreenShot(camera, 8, 4, note);
  helper->TakeScreenShot(camera, 2, 2, note);
  EXPECT_EQ(EngineClock::Current().timeScale, 0);
  FrameLoop::Tick(0.01f);
  EXPECT_FALSE(camera->targetTexture);
  helper->TakeScreenShot(nullptr, 16, 0, note);
  FrameLoop::Tick(0.01f);
  EXPECT_EQ(taken, "8x4 red; 16x64 red; ");
  EXPECT_EQ(EngineClock::Current().timeScale, 1);

  helper->TakeScreenShot(camera, 0, 0, note);
  DestroyImmediate(helper->Owner());
  EXPECT_EQ(EngineClock::Current().timeScale, 1);
}

}  // namespace
}  // namespace lumaro
