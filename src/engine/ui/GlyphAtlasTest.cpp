#include <gtest/gtest.h>

#include "engine/render/Texture2D.h"
#include "engine/ui/Font.h"
#include "engine/ui/text/GlyphAtlas.h"

namespace engine {
namespace {

TEST(GlyphAtlas, GrowsOnceWhenFullAndKeepsItsWhiteSpot) {
  GlyphAtlas atlas;
  const Vec2 spot = atlas.WhiteSpot();
  std::uint32_t shape = 0;
  EXPECT_EQ(atlas.Picture()->Width(), 1024);
  for (int fill = 0; fill < 2; ++fill) {
    const int generation = atlas.Generation();
    Rect last;
    while (atlas.Generation() == generation)
      last = atlas.FindShape(-1, ++shape, 500, [](int) { return std::vector(500, 0.5f); }).uv;
    const Texture2D& picture = *atlas.Picture();
    EXPECT_EQ(picture.Width(), 2048);
    EXPECT_EQ(picture.Sample(spot.x, spot.y).a, 1);
    EXPECT_NEAR(picture.Sample(last.x + last.width / 2, last.y + last.height / 2).a, 0.5f, 0.01f);
  }
}

TEST(GlyphAtlas, KeepsTheColoursOfAPaintedShapeAndPaintsItOnce) {
  GlyphAtlas atlas;
  int painted = 0;
  const auto paint = [&painted] {
    ++painted;
    return std::vector<std::uint32_t>(16 * 16, 0xff2040c0);
  };
  Rect uv;
  for (int i = 0; i < 2; ++i) uv = atlas.FindPainted(-2, /*shape=*/1, /*pixels=*/16, paint).uv;
  EXPECT_EQ(painted, 1);
  const Color middle = atlas.Picture()->Sample(uv.Center().x, uv.Center().y);
  EXPECT_NEAR(middle.r, 0xc0 / 255.0f, .01f);
  EXPECT_NEAR(middle.b, 0x20 / 255.0f, .01f);
}

// Otherwise a letter that stands between two pixels would lose a part of its last stroke.
TEST(GlyphAtlas, ALetterIsDrawnToWhereItsPictureIsClear) {
  GlyphAtlas atlas;
  const Ref<Font> font = Font::FromFile("/usr/share/fonts/truetype/dejavu/DejaVuSansMono.ttf");
  std::vector<Rect> letters;
  for (std::uint32_t glyph = 36; glyph < 62; ++glyph) letters.push_back(atlas.Find(*font, glyph, 20, false).uv);
  for (const Rect& uv : letters)
    for (float along = 0; along <= 1; along += 0.1f)
      for (const Vec2 edge : {Vec2{0, along}, Vec2{1, along}, Vec2{along, 0}, Vec2{along, 1}})
        EXPECT_NEAR(atlas.Picture()->Sample(uv.x + uv.width * edge.x, uv.y + uv.height * edge.y).a, 0, 0.01f);
}

TEST(GlyphAtlas, MakesRoomOnlyWhenItIsRatherFull) {
  GlyphAtlas atlas;
  auto fill = [&atlas, shape = 0u](int rows) mutable {  // four shapes fill a row of 200 pixels
    for (int i = 0; i < 4 * rows; ++i) atlas.FindShape(-1, ++shape, 200, [](int) { return std::vector(200, 1.0f); });
  };
  fill(2);
  const int generation = atlas.Generation();
  atlas.MakeRoom();
  EXPECT_EQ(atlas.Generation(), generation);
  fill(2);
  atlas.MakeRoom();
  EXPECT_GT(atlas.Generation(), generation);
  fill(4);
  EXPECT_EQ(atlas.Picture()->Width(), 1024) << "the new shapes fit without enlarging it";
}

}  // namespace
}  // namespace engine
