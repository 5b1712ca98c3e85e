/*
 * Compares pixels of a small display to check that a backdrop and its separate figure look right
 * together. Each test fills a canvas, lets the frame loop tick and reads the display back. The
 * limits are shares of differing pixels, so small differences in drawing do not fail a test.
 */
#include <gtest/gtest.h>

#include "art/Covers.h"
#include "art/SongArt.h"
#include "core/text/Utf16.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Display.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "game/ui/widgets/Backdrop.h"
#include "game/ui/widgets/BackdropFigure.h"

namespace lumaro {

namespace {

class BackdropTest : public testing::Test {
 protected:
  static constexpr int kWidth = 135, kHeight = 240;
  using Pixels = std::vector<std::uint32_t>;

  void SetUp() override {
    Screen::Tell(*display);
    ProvideSongArt();
  }
  template <class T> T* Fill(Transform* parent) {
    // Anchors from 0 to 1 with no extra size make the new part exactly as large as its parent.
    auto* part = SceneObject::Create("Part", parent)->AddComponent<T>();
    auto& rect = *As<RectTransform>(part->Placement());
    rect.SetAnchorMin({0, 0});
    rect.SetAnchorMax({1, 1});
    rect.SetSizeDelta({0, 0});
    return part;
  }
  Pixels Seen(float after = 0.02f) {
    FrameLoop::Tick(after);
    return display->ReadPixels();
  }
  // The share of pixels that differ clearly.
  static float Difference(const Pixels& a, const Pixels& b) {
    // Compares the three lower bytes of each pixel and ignores the highest one. A byte must differ
    // by more than 24 of 255, and the break counts a pixel once even if several bytes differ.
    int different = 0;
    for (std::size_t i = 0; i < a.size(); ++i)
      for (int shift : {0, 8, 16})
        if (std::abs(static_cast<int>(a[i] >> shift & 255) - static_cast<int>(b[i] >> shift & 255)) > 24) {
          ++different;
          break;
        }
    return static_cast<float>(different) / static_cast<float>(a.size());
  }
  static LightBox Cover(const char* song) { return CoverOfSong(IdOfSong(song), PapersNamed("lagoon")); }

  // Members are initialised in this order, so the display is open before the canvas is created.
  std::unique_ptr<Display> display = Display::Open("Test", kWidth, kHeight);
  Canvas* canvas = SceneObject::Create("Canvas")->AddComponent<Canvas>();
};

TEST_F(BackdropTest, AFigureThatCanMoveStandsBehindTheSamePapersAsInTheCover) {
  auto* image = Fill<RawImage>(canvas->Placement());
  auto* figure = Fill<BackdropFigure>(image->Placement());
  // A swinging figure would not stand where the picture with the figure shows it.
  figure->moves = false;
  for (const char* song : {"kites", "volcano", "tram", "ferry"}) {
    LightBox box = Cover(song);
    figure->Hide();
    image->SetPicture(DrawBox(box, kWidth, kHeight));
    const Pixels whole = Seen();
    figure->Show(box, kWidth, kHeight);
    // The second picture leaves the figure out, so the one on the display comes from
    // BackdropFigure alone.
    box.figure = LightBox::Figure::None;
    image->SetPicture(DrawBox(box, kWidth, kHeight));
    // The display has 135 * 240 = 32400 pixels, so at most 64 of them may differ.
    EXPECT_LT(Difference(Seen(), whole), 0.002f) << song;
    figure->Hide();
    // Proves that the comparison notices a missing figure: more than 162 pixels must differ
    // without it.
    EXPECT_GT(Difference(Seen(), whole), 0.005f) << song << " without its figure";
  }
}

TEST_F(BackdropTest, OnlyTheFigureMovesAndThePictureSurvivesALostContext) {
  // The box must be selected first, because the backdrop reads it from the theme when it draws its
  // picture.
  Theme::SelectBox(Cover("kites"));
  Fill<Backdrop>(canvas->Placement());
  Seen();
  const Pixels before = Seen();
  // One second is enough for new steps of the swing. Some pixels must change, but fewer than 5
  // percent, because the picture behind the figure stands still.
  const float moved = Difference(before, Seen(1));
  EXPECT_GT(moved, 0);
  EXPECT_LT(moved, 0.05f);
  display->RenewContext();
  // This frame is not compared. It gives the backdrop time to notice the lost picture in OnUpdate,
  // drop it and draw it again.
  Seen();
  // The figure has moved on since the first picture, so the same 5 percent are allowed here.
  EXPECT_LT(Difference(before, Seen()), 0.05f);
}

}  // namespace

}  // namespace lumaro
