#include "engine/render/Display.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include "core/storage/Files.h"
#include "engine/app/SystemInfo.h"
#include "engine/assets/AssetReader.h"
#include "engine/assets/SpriteAtlas.h"
#include "engine/render/ImageFile.h"
#include "engine/render/KeptPicture.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture2D.h"

namespace engine {

TEST(Display, ShowsAndSavesWhatWasDrawn) {
  auto display = Display::Open("Test", 64, 32);
  ASSERT_TRUE(display);
  EXPECT_GE(SystemInfo::MaxTextureSize(), 2048) << "the device has been asked what it can";
  display->SetResolution(40, 20);  // a smaller picture, which is enlarged to the window
  glBindFramebuffer(GL_FRAMEBUFFER, display->Framebuffer());
  glClearColor(1, 0.5f, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  glScissor(0, 0, 40, 1);
  glClearColor(0, 0, 1, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  std::string path = testing::TempDir() + "display.png";
  display->SavePng(path);
  std::optional<DecodedImage> saved = DecodeImage(*ReadFile(path));
  ASSERT_TRUE(saved);
  EXPECT_EQ(saved->width, 40);
  EXPECT_EQ(saved->height, 20);
  EXPECT_EQ(saved->pixels.front(), 0xffff0000u) << "the lowest row comes first";
  EXPECT_EQ(saved->pixels.back() & 0xffff00ffu, 0xff0000ffu);
  display->Present();
  display->SetResolution(0, 0);
  EXPECT_EQ(display->Width(), 64) << "as the window again";
}

TEST(Display, ShowsEachPictureAlsoInAWindowWhoseEdgesAreSmoothByForce) {
  KeptPicture::Current().isOn = true;
  Display::Open("Test", 1, 1);  // SDL accepts attributes from now on
  for (const int windowSamples : {0, 4}) {
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, windowSamples > 0);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, windowSamples);
    const auto display = Display::Open("Test", 64, 32);
    ASSERT_TRUE(display);
    for (const int samples : {1, 4}) {
      display->SetSamples(samples);
      Screen::SetResolution(16 * samples, 8 * samples, /*fullScreen=*/false);  // smaller than the window, and as large
      EXPECT_EQ(Screen::Width(), display->Width()) << "so that texts are sharp";
      glBindFramebuffer(GL_FRAMEBUFFER, display->Framebuffer());
      glClearColor(0, 0.2f, 0.6f, 1);
      glClear(GL_COLOR_BUFFER_BIT);
      display->Present();
      std::uint32_t shown = 0;
      glBindFramebuffer(GL_FRAMEBUFFER, 0);  // without a screen, the window's own buffer keeps what it has shown
      glReadPixels(60, 30, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &shown);
      EXPECT_EQ(shown, 0xff993300) << "samples of the window: " << windowSamples << ", of the picture: " << samples;
    }
  }
  SDL_GL_ResetAttributes();
}

TEST(ImageFile, PassesOverWhatItCannotRead) {
  std::vector<std::uint32_t> pixels(300, 0x80402010);
  std::vector<std::uint8_t> whole = EncodePng(pixels, 30, 10);
  EXPECT_EQ(DecodeImage(whole)->pixels, pixels);
  EXPECT_FALSE(DecodeImage(std::span(whole).first(whole.size() / 2)));
  std::vector<std::uint8_t> brokenJpeg{
      0xff, 0xd8, 0xff, 0xe0, 0, 16, 'J', 'F', 'I', 'F', 0, 1, 1, 0, 0, 1, 0, 1, 0, 0, 0xff, 0xd9};
  EXPECT_FALSE(DecodeImage(brokenJpeg));
  EXPECT_FALSE(DecodeImage({}));
}

// Without a display, a picture is decoded only when it is needed.
TEST(ImageFile, ADamagedPictureThatWasLoadedUnseenIsTransparent) {
  std::vector<std::uint8_t> file = EncodePng(std::vector<std::uint32_t>(300, 0xff402010), 30, 10);
  SpriteAtlas::RegisterReaders();
  EXPECT_EQ(As<Texture2D>(ReadAsset(file, "whole", ".png").get())->Pixels()[299], 0xff402010);
  file.resize(file.size() - 20);
  const std::span<std::uint32_t> pixels = As<Texture2D>(ReadAsset(file, "damaged", ".png").get())->Pixels();
  ASSERT_EQ(pixels.size(), 300u);
  EXPECT_EQ(pixels[299], 0u);
}

}  // namespace engine
